#pragma once

#include "engine/scene/Component.h"

#include <optional>
#include <string>
#include <vector>

namespace orvane {

class Image;

// The signs of buffs and debuffs, by their codes. As a component it is a row of four signs over its node, which turns
// to the next page of a longer list every second.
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

} // namespace orvane
