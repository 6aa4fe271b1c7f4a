// The automatic fill of a defence map.

#include "engine/base/Numbers.h"
#include "engine/base/Random.h"
#include "game/data/defence/PvpMapMakeShareData.h"
#include "game/server/CommonConstant.h"

#include <array>

namespace orvane {

namespace {

using namespace CommonConstant;
using Model = PvpMapMakeShareData;
using Stages = std::vector<api::Stage*>;

constexpr std::array<int, 5> attributePool{ATTRIBUTE::FIRE, ATTRIBUTE::WATER, ATTRIBUTE::WIND, ATTRIBUTE::LIGHT,
                                           ATTRIBUTE::DARK};
constexpr std::array<int, 3> itemPool{BUFF_ITEM_TYPE::ATK_UP, BUFF_ITEM_TYPE::SPD_UP, BUFF_ITEM_TYPE::HP_UP};

int DrawFrom(const auto& pool) {
    return pool[Random::Range(0, static_cast<int>(pool.size()))];
}

template <class T> std::vector<T> Shuffled(std::vector<T> list) {
    for (int left = static_cast<int>(list.size()); left > 1; --left)
        std::swap(list[Random::Range(0, left)], list[left - 1]);
    return list;
}

// Of equals the first; 0 when no party has any power.
int BestPartyNo() {
    int best = 0;
    int bestPower = 0;
    for (const api::SortieParty& party : Model::GetUserPartyList()) {
        const int power = Model::GetPartyTotalPower(party);
        if (power <= bestPower) continue;
        best = party.party_no;
        bestPower = power;
    }
    return best;
}

void PlaceParties(const Stages& stages) {
    const int best = BestPartyNo();
    if (best == 0) return;
    Stages vacant;
    for (api::Stage* stage : stages) {
        if (stage->stage_type == STAGE_TYPE::BOSS)
            Model::SetStagePvpParty(*stage, best);
        else
            vacant.push_back(stage);
    }
    std::vector<int> others;
    for (const api::SortieParty& party : Model::GetUserPartyList())
        if (party.party_no != best) others.push_back(party.party_no);

    vacant = Shuffled(vacant);
    others = Shuffled(others);
    const auto count =
        std::min({std::ssize(vacant), std::ssize(others), std::ptrdiff_t{Model::MapData().sortie_party_max} - 1});
    for (int index = 0; index < count; ++index) Model::SetStagePvpParty(*vacant[index], others[index]);
}

// In both, a stage keeps what it has when the drawn kind is used up.
void DrawAttribute(api::Stage& stage) {
    const int attribute = DrawFrom(attributePool);
    if (Model::GetStageItemRemainAttr(attribute) >= 1) stage.buff_attribute_list.front() = {attribute, 1};
}

void DrawItem(api::Stage& stage) {
    const int type = DrawFrom(itemPool);
    const std::int64_t remaining = Model::GetStageItemRemainBuff(type);
    if (remaining < 1) return;
    const int count = Random::Range(0, ClampToInt(remaining + 1));
    stage.buff_item_list.front() = {type, std::max(std::min(count, Model::MapData().stage_item_max), 0)};
}

// What the division leaves over stays in stock.
void SpreadBonusPower(const Stages& stages) {
    if (stages.empty() || Model::MapData().buff_bonus_list.empty()) return;
    const int even = Model::GetMaxNumBonusPower() / static_cast<int>(stages.size());
    const int share = std::max(std::min(even, Model::MapData().stage_buff_bonus_max), 0);
    for (api::Stage* stage : stages) stage->buff_bonus_list.front() = {BUFF_BONUS_TYPE::POWER, share};
}

} // namespace

void PvpMapMakeShareData::SetEntrust() {
    Stages stages;
    for (api::Stage& stage : MapData().stage_list) {
        SetStagePvpParty(stage, 0);
        if (stage.stage_type != STAGE_TYPE::START) stages.push_back(&stage);
    }
    PlaceParties(stages);

    // The first to draw have the most to choose from, so the order is by chance as well.
    stages = Shuffled(stages);
    for (api::Stage* stage : stages) DrawAttribute(*stage);
    for (api::Stage* stage : stages) DrawItem(*stage);
    SpreadBonusPower(stages);
}

} // namespace orvane
