#pragma once

namespace orvane {

class BattleContainer;

// The guardian gauge's content. The enemies' attacks fill it, and when it is full it buys a Clock Break.
class GuardianPoints {
public:
    explicit GuardianPoints(BattleContainer& battle) : battle(battle) {}

    void SetGuardianExp(int points, int maximum);
    void SetExp(int points);
    void AddExp(int points);
    // For an enemy's attack: Shield mode makes half as much again of `base`, the others three tenths.
    void AddForAttack(int base);
    // The battle starts: from now on it can be used.
    void Begin();

    int CurrentExp() const { return current; }
    int Max() const { return max; }
    // A gauge without a maximum is empty and never full.
    float Ratio() const { return max > 0 ? static_cast<float>(current) / static_cast<float>(max) : 0; }
    bool IsFull() const { return max > 0 && current >= max; }
    bool IsReadyClockBreak() const { return hasBegun && IsFull(); }

private:
    BattleContainer& battle;
    int current = 0;
    int max = 0;
    bool hasBegun = false;
};

} // namespace orvane
