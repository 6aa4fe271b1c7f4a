/*
 * Lists the items that the characters of a draw brought along, with one row for each kind and the
 * amounts added up. MergedItems collects them from all results, and SetContent makes a row from
 * the template for each and fills its parts. Without items only the title is set.
 */
#include "game/screens/gacha/result/LotteryResultGetItemDetail.h"

#include "engine/base/Numbers.h"
#include "engine/scene/Template.h"
#include "game/data/gacha/UserGachaContainer.h"
#include "game/media/assets/Archives.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ShowSprite.h"

namespace orvane {

namespace {

struct RowParts {
    Part<Image> icon{"SkillIcon"};
    Part<Text> name{"SkillName"};
    Part<Text> explanation{"Explanation"};
    Part<Text> count{"CountNum"};
};

const auto lotteryResultGetItemDetailCheck = PartsCheck::Of<RowParts>(Archives::lotteryResult, "LotteryResultGetItem");

// In the order in which the kinds first appear.
std::vector<api::RewardArray> MergedItems() {
    std::vector<api::RewardArray> merged;
    for (const auto& result : UserGachaContainer::GetGachaResultList()) {
        for (const api::RewardArray& item : result->overlap_item_list) {
            // Both id and type must agree, since the same id under another type is a different
            // item.
            const auto same = std::ranges::find_if(
                merged, [&](const api::RewardArray& other) { return other.id == item.id && other.type == item.type; });
            // The first find is copied whole and supplies the name and description; later ones add
            // only their number. Amounts of 3 and 2 become one row of ×5. The sum is formed in 64
            // bits and then clamped, so it cannot wrap around.
            if (same == merged.end())
                merged.push_back(item);
            else
                same->number = ClampToInt(std::int64_t{same->number} + item.number);
        }
    }
    return merged;
}

} // namespace

void LotteryResultGetItemDetail::SetContent() {
    SetText("獲得アイテム詳細");
    const Part<Node> content(Front(), "ScrollView/Content");
    for (const api::RewardArray& item : MergedItems()) {
        Node& node = Instantiate("LotteryResultGetItem", *content);
        // The name carries only the id, so items of different types can share it.
        node.SetName(fmt::format("CharacterSkillG_{}", item.id));
        const auto row = BindParts<RowParts>(node);
        ShowSprite(row.icon, SpriteConstant::GetResourceTypeIconName(item.type, item.id));
        row.name->SetText(item.name);
        row.explanation->SetText(item.description);
        row.count->SetText(fmt::format("×{}", item.number));
    }
}

} // namespace orvane
