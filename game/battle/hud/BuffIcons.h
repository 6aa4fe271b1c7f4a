#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"

#include <optional>
#include <string>
#include <vector>

namespace orvane {

// The signs of buffs and debuffs, by their codes.
// No caller yet for the component: a row of four signs over its node, which turns to the next page of a longer list
// every second.
class BuffIcons : public Component {
public:
    // The name of the sprite; nothing for a code without a sign.
    static std::optional<std::string> Find(int buffType);
    // The same, with the sign of raised attack for a code without one.
    static std::string GetBuffIcon(int buffType);

    // Begins again at the first page.
    void Refresh(std::vector<int> buffTypes);

    void OnCreate() override;
    void OnUpdate() override;

private:
    void ShowPage();

    std::vector<Handle<Image>> icons;
    std::vector<int> buffs;
    std::size_t page = 0;
    double pageTime = 0;
};

// The small plate under a unit that counts its buffs and its debuffs. It fades in with the first and out with the
// last. The template "status" carries it.
class BuffInfo : public Component {
public:
    // `feet` is where the unit stands.
    void SetCounts(int buffs, int debuffs, Vec2 feet);

    void OnCreate() override;

    struct Parts {
        Part<Node> buffArrow{"buffIcon"};
        Part<Text> buffCount{"buffText"};
        Part<Node> debuffArrow{"debuffIcon"};
        Part<Text> debuffCount{"debuffText"};
    };

private:
    Parts parts;
    bool isShown = false;
};

} // namespace orvane
