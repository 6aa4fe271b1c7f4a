#include "game/screens/coop/recruit/MultiSelectController.h"

#include "engine/scene/Template.h"
#include "engine/ui/Text.h"
#include "game/data/text/Localization.h"
#include "game/framework/tween/NamedTweens.h"
#include "game/media/assets/Archives.h"
#include "game/screens/coop/recruit/QuestSelectItemController.h"
#include "game/server/CommonConstant.h"
#include "game/ui/button/CommonTabGroupController.h"

namespace orvane {
namespace {

using CommonConstant::MULTI_BATTLE_TYPE;

constexpr int normalTab = 0, limitedTab = 1;

struct ListParts {
    Part<Node> content{"Content"};
    Part<Text> emptyText{"EmptyText"};
};
const auto multiSelectCheck = PartsCheck::Of<MultiSelectController::Parts>(Archives::multiTop, "MultiSelect");
const auto listCheck = PartsCheck::Of<ListParts>(Archives::multiTop, "MultiListSheet");

} // namespace

void MultiSelectController::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    Fill(*parts.normal, MULTI_BATTLE_TYPE::NORMAL);
    const int firstTab = Fill(*parts.limited, MULTI_BATTLE_TYPE::LIMITED) > 0 ? limitedTab : normalTab;
    parts.tabs->Select(firstTab);
    parts.tabs->Changed.Connect(this, [this](int index) { ShowTab(index); });
    ShowTab(firstTab);
}

void MultiSelectController::OnEnable() {
    PlayNamed(GetNode(), "TweenIn");
}

int MultiSelectController::Fill(Node& list, int multiBattleType) {
    const auto sheet = BindParts<ListParts>(list);
    int rows = 0;
    for (const api::MultiBattleList& quest : quests) {
        if (quest.multi_battle_type != multiBattleType) continue;
        Node& row = Instantiate(QuestSelectItemController::templateName, *sheet.content);
        row.SetName(fmt::format("Quest{}", quest.multi_battle_id));
        row.Add<QuestSelectItemController>().Initialize(quest, {this, [this, quest] { Chosen.Fire(quest); }});
        ++rows;
    }
    sheet.emptyText->SetText(Localization::GetText(Labels::KEY_MULTI_BATTLE_11));
    sheet.emptyText.SetActive(rows == 0);
    return rows;
}

void MultiSelectController::ShowTab(int index) {
    parts.normal.SetActive(index == normalTab);
    parts.limited.SetActive(index == limitedTab);
    PlayNamed(index == normalTab ? *parts.normal : *parts.limited, "TweenIn");
}

} // namespace orvane
