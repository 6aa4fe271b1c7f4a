/*
 * Sets up a battle on the real field inside a running journey, in place of the home scene. The
 * plan becomes a stage record, the record a BattleContainer, and the field then shows that
 * container. A component in the scene moves the battle on with each update, and in a quiet battle
 * keeps all units from reaching their turn, so tests give out turns themselves. The journey must
 * exist first, because heroes and guardian are looked up in its player's data.
 */
#include "tests/support/FieldBattle.h"

#include "game/battle/field/BattleField.h"
#include "game/battle/field/units/FieldUnits.h"
#include "game/battle/rules/BattleSetup.h"
#include "game/battle/rules/units/EnemyUnit.h"
#include "game/data/character/CharacterData.h"
#include "game/data/equipment/GuardianData.h"
#include "game/data/master/MasterContainer.h"
#include "game/data/user/UserContainer.h"
#include "game/framework/sound/CueSoundDriver.h"
#include "tests/support/Content.h"

namespace orvane::test {
namespace {

// The constructor finds "BattleField" and "Canvas" by these names.
constexpr std::string_view scene = R"(
<Template name="FieldScene">
  <Use template="BattleField" name="BattleField"/>
  <Object name="Canvas" z="-1000">
    <Use template="LimitTime" name="LimitTime" at="0 282"/>
    <Use template="ChronoGear" name="ChronoGear" at="0 -290"/>
    <Use template="Guardian" name="Guardian" at="-572 -282"/>
    <Use template="Treasure" name="Treasure"/>
  </Object>
</Template>)";

// Holds a reference to the battle, so its node has to be gone before the battle is.
class Driver : public Component {
public:
    Driver(BattleContainer& battle, bool isQuiet)
        : Component(UpdatePhase::SceneController), battle(battle), isQuiet(isQuiet) {}

    void OnUpdate() override {
        // Resetting comes before the battle's update, so no waiting adds up from one frame to the
        // next.
        for (const auto& unit : battle.units.All())
            if (isQuiet) battle.actions.SetMemberActionOrderValue(unit->MemberId(), 0);
        battle.Update(1 / 30.f);
    }

private:
    BattleContainer& battle;
    bool isQuiet;
};

void GiveAllHeroes(sample::Player&, sample::Possessions owned) {
    // The ids lie ten apart, so the loop gives 1012, 1022 and so on up to 1062. Members needs
    // this, as it looks heroes up among the player's own.
    for (int id = FieldBattle::tika; id <= FieldBattle::sai; id += 10)
        owned.Receive({.type = CommonConstant::RESOURCE_TYPE::CHARACTER, .id = id, .number = 1});
}

std::vector<api::PartyCharacter> Members(const std::vector<int>& heroes) {
    std::vector<api::PartyCharacter> members;
    for (const int id : heroes) {
        // The size is read before the new member is added, so slots count from 1: tika, mina and
        // garo get 1, 2 and 3.
        members.push_back({.slot_no = static_cast<int>(members.size()) + 1,
                           .user_character_id = UserContainer::GetUserCharacterId(id),
                           .cool_down_count = 99});
        MountArchive(UserContainer::GetCharacter(members.back().user_character_id)->ResourcePath());
    }
    return members;
}

Shared<api::BattleStage> StageOf(const FieldBattle::Plan& plan) {
    const Shared<api::BattleStage> stage = BattleSetup::CreateBattleStage();
    stage->stage_bg_id = 1;
    stage->invincible_time = 0;
    stage->guardian_gauge.max = 3000;
    stage->player_party = {.main_character_list = Members(plan.heroes),
                           .support_character_list = Members(plan.supports),
                           .hp_total = 900000,
                           .hp_max_total = 900000};
    const std::int64_t guardian = UserContainer::GetGuardianList().at(0)->UserGuardianId();
    stage->player_party.guardian_list = {{.user_guardian_id = guardian}};
    for (const int id : plan.enemies) {
        auto& enemies = stage->enemy_party.enemy_list;
        enemies.push_back({.slot_no = static_cast<int>(enemies.size()) + 1, .enemy_id = id, .hp = plan.enemyHp});
        MountArchive(MasterContainer::GetEnemyMaster(id)->resource_path);
    }
    // Here `enemyHp` is the total of the defending side, while above each enemy has that much.
    if (!plan.defenders.empty())
        stage->pvp_enemy_party = MakeShared<api::PlayerEnemyParty>(api::PlayerEnemyParty{
            .hp_total = plan.enemyHp, .hp_max_total = plan.enemyHp, .main_character_list = Members(plan.defenders)});
    // Comes last, so a test can override anything set above. The background's archives are chosen
    // afterwards and follow a changed `stage_bg_id`; the kind of battle still depends on
    // `plan.defenders`.
    if (plan.amend) plan.amend(*stage);
    return stage;
}

int CountBelow(const Node& node, std::string_view name) {
    int count = node.Name() == name;
    // An inactive child is left out with all below it. The node itself counts when its name
    // matches.
    for (const Node* child : node.Children()) count += child->IsActive() ? CountBelow(*child, name) : 0;
    return count;
}

} // namespace

FieldBattle::FieldBattle(const Plan& plan) : journey(Start{.prepare = GiveAllHeroes}) {
    World::Current().Scene().DestroyChildren();
    World::Current().Overlays().Find("GameLayer")->SetActive(false);
    Step(); // Home lets go of its archives.

    const Shared<api::BattleStage> stage = StageOf(plan);
    for (const std::string& archive : BattleField::Archives(stage->stage_bg_id))
        if (!archive.empty()) MountArchive(archive);
    battle = std::make_unique<BattleContainer>(stage, plan.defenders.empty() ? BattleKind::Quest : BattleKind::PvP);
    // Defenders were entered with the player's own character ids, so they are looked up there too.
    const auto asDefender = [](std::int64_t, std::int64_t id) { return UserContainer::GetCharacter(id); };
    if (!BattleSetup::Build(*battle, {.otherCharacter = asDefender, .motions = BattleField::MotionsOf}))
        throw std::runtime_error("the battle has an empty side");
    // Applies to each unit on the enemy side, defenders included, and replaces what Build set,
    // even an HP that `amend` put into an enemy's record.
    for (EnemyUnit* enemy : battle->units.GetEnemyParty()) enemy->status.characterHp = plan.enemyHp;

    Node& root = Build(scene);
    // Added before the battle starts, but nothing is updated until the steps at the end.
    root.Add<Driver>(*battle, plan.isQuiet);
    field = root.Find<BattleField>("BattleField");
    field->Show(*battle, *root.Find("Canvas"), stage->stage_bg_id);
    field->ShowEnemyMarks();
    field->ShowPartyMarks();
    battle->run.Start();
    StepSeconds(0.5);
}

FieldBattle::~FieldBattle() {
    // The destructor's body runs before the members go, so the driver and the field are removed
    // while the battle they refer to still exists.
    World::Current().Scene().DestroyChildren();
}

UnitBase& FieldBattle::Enemy(int index) const {
    return *battle->units.GetEnemyParty().at(index);
}

UnitFigure& FieldBattle::FigureOf(const UnitBase& unit) const {
    return field->GetNode().Get<FieldUnits>()->FigureOf(unit);
}

// Works in a quiet battle too: the actions are updated directly, without the driver, which would
// set the value back to 0 first.
void FieldBattle::Act(int memberId) {
    constexpr float beyondAnyWait = 9999;
    battle->actions.SetMemberActionOrderValue(memberId, beyondAnyWait);
    // A whole tick's worth of updates, so one tick is sure to fall among them wherever the count
    // stood. The elapsed time is 0, so the call adds no waiting time.
    for (int frame = 0; frame < ActionManager::framesPerTick; ++frame) battle->actions.Update(0);
}

void FieldBattle::FillGuardianGauge() {
    // Sets the gauge to its own maximum, which is 3000 unless `amend` changed it; the step lets
    // the scene take notice.
    battle->guardianGauge.SetExp(battle->guardianGauge.Max());
    Step();
}

Handle<Node> FieldBattle::Find(std::string_view path) {
    return World::Current().FindActive(path);
}

int FieldBattle::Count(std::string_view name) {
    return CountBelow(World::Current().Scene(), name);
}

bool FieldBattle::IsSounding(std::string_view cue) {
    // Compares only the end of the key, so a cue can be given without what precedes it.
    return std::ranges::any_of(CueSoundDriver::Get().Manager().PhrasesOfChannel("se"),
                               [&](const auto& phrase) { return phrase->GetOrder().key.ends_with(cue); });
}

} // namespace orvane::test
