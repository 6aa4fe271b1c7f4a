#pragma once

#include <cstdint>

namespace orvane {

class BattleContainer;

// The battle's clock. In a quest it counts down the invincible time, in which the party takes no damage; in co-op, the
// room's deadline. It begins paused.
class LimitTime {
public:
    explicit LimitTime(BattleContainer& battle) : battle(battle) {}

    // The server's milliseconds as seconds, rounded up to the hundredth.
    static float ToSeconds(int milliseconds);

    void SetLimitTime(float seconds) { remainTime = seconds; }
    float InvincibleTime() const { return static_cast<float>(remainTime); }
    bool IsInvincible() const { return remainTime > 0; }

    void Pause() { isPause = true; }
    void Restart() { isPause = false; }
    bool IsPaused() const { return isPause; }
    // In Bullet Time a second takes a minute.
    void Update(float delta);

    // `limit` seconds from `start`, by the server's clock; no pause stops it.
    void SetMultiLimitTime(std::int64_t limit, std::int64_t start) { deadline = start + limit; }
    // Seconds, negative once it is over.
    double MultiTimeLeft() const;
    // As the clock shows them.
    std::int64_t MultiLimitTime() const;

private:
    BattleContainer& battle;
    double remainTime = 0;
    std::int64_t deadline = 0;
    bool isPause = true;
};

} // namespace orvane
