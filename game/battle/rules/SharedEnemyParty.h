#pragma once

namespace orvane {

// The enemies of a co-op battle, whose HP belongs to the room, as far as the rules must know them.
class SharedEnemyParty {
public:
    virtual ~SharedEnemyParty() = default;

    virtual int TotalHp() const = 0;
    virtual int MaxTotalHp() const = 0;

    bool isAbrogation = false; // They are beaten: they act no more, and late hits are not shown.
};

} // namespace orvane
