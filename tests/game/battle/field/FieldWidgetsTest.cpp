/*
 * Checks what the widgets over the battlefield show: damage numbers, the running bullet total, the
 * treasure box and the buff pop-ups. The widgets are built under one root from the mounted
 * archives or added to it directly, and are mostly judged by the names of their visible sprites,
 * read from left to right. Placement and lifetime are checked through node positions and through
 * handles that turn false when a number is gone.
 */
#include "engine/scene/Template.h"
#include "engine/ui/Image.h"
#include "game/battle/field/DropBoxView.h"
#include "game/battle/field/EffectManager.h"
#include "game/battle/field/HitShow.h"
#include "game/battle/field/numbers/BulletTotalDamage.h"
#include "game/battle/field/numbers/DamageManager.h"
#include "game/media/assets/Archives.h"
#include "tests/support/Content.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

#include <map>

namespace orvane::test {
namespace {

class FieldWidgets : public testing::Test {
protected:
    // The root and its manager are built by their member initialisers before this body mounts the
    // archives, so their template may use nothing from them.
    FieldWidgets() {
        MountBuiltinArchives();
        MountArchive(Archives::battleUi);
        MountArchive(Archives::effects);
    }

    template <class Widget> Widget& Make(std::string_view name) { return *Instantiate(name, root).Get<Widget>(); }

    // What follows `prefix` in the names of the sprites that show, from left to right.
    static std::string Sprites(const Node& node, std::string_view prefix) {
        // A multimap keeps both of two sprites that stand at the same x, where a map would drop
        // the second.
        std::multimap<float, std::string> byPlace;
        for (const auto& image : node.GetAllBelow<Image>(Search::ActiveOnly))
            if (image->IsActive() && image->GetSprite() && image->GetSprite()->Name().starts_with(prefix))
                byPlace.emplace(image->GetNode().WorldPosition().x, image->GetSprite()->Name().substr(prefix.size()));
        std::string all;
        for (const auto& [x, name] : byPlace) all += (all.empty() ? "" : " ") + name;
        return all;
    }

    Node& root = Build("<Template name='Root'><DamageManager/></Template>");
    DamageManager& numbers = *root.Get<DamageManager>();
};

TEST_F(FieldWidgets, ANumberShowsWhatKindOfHitItWas) {
    using enum DamageNum::DamageOption;
    using Comp = DamageNum::ElementComp;
    // Rows show which trait wins. A critical hit takes the critical digits even against a weak
    // element, while a heal keeps its own digits and still gets the word. An invincible target
    // shows 0 whatever the damage was and hides the critical word. Zero is drawn as a digit, but a
    // negative value draws nothing.
    const struct {
        DamageNum::Look look;
        const char* digits;
        const char* word;
    } cases[] = {
        {{0}, "normal_0", ""},
        {{120, None, false, Comp::Weak}, "weak_1 weak_2 weak_0", ""},
        {{7, Shield, false, Comp::Resist}, "resist_7", ""},
        {{45, None, true, Comp::Weak}, "critical_4 critical_5", "Critical"},
        {{9, Heal, true}, "heal_9", "Critical"},
        {{500, Invincible, true}, "invin_0", "Invinsible"},
        {{500, Miss}, "", "Miss"},
        {{500, NoEffect}, "", ""},
        {{-3}, "", ""},
    };
    for (const auto& [look, digits, word] : cases) {
        const Node& number = numbers.AddDamage(look, {}).GetNode();
        EXPECT_EQ(Sprites(number, "battle_num_"), digits);
        for (const std::string_view part : {"Critical", "Invinsible", "Miss"})
            EXPECT_EQ(number.Find(part)->IsActive(), part == word) << digits << ' ' << part;
    }
    // The largest int has ten digits, and each needs an image of its own.
    EXPECT_EQ(numbers.AddDamage({2147483647}, {}).GetNode().GetAllBelow<Image>().size(), 10u);
}

TEST_F(FieldWidgets, NumbersFindRoomAndLiveByTheirTimeScale) {
    const Handle<DamageNum> slow = numbers.AddDamage({1}, {400, 0}, 2);
    std::vector<Handle<DamageNum>> flurry;
    for (int hit = 0; hit < 9; ++hit) {
        const Vec2 place = flurry.emplace_back(numbers.AddDamage({1234}, {-300, -200}))->GetNode().LocalPosition();
        // The allowed band is 199 high and unfaded numbers must stand more than 54 apart, so at
        // most four fit (0, 55, 110 and 165 above the bottom). Nine hits therefore force older
        // ones to fade.
        EXPECT_TRUE(place.x == -300 && place.y >= -150 && place.y <= 49) << place.y;
        for (const auto& older : std::span(flurry).first(hit))
            EXPECT_TRUE(older->IsFading() || std::abs(older->GetNode().LocalPosition().y - place.y) > 54);
    }
    EXPECT_GE(std::ranges::count_if(flurry, [](const auto& number) { return !number->IsFading(); }), 2);

    StepSeconds(3.1);
    EXPECT_FALSE(flurry.back());
    // The time scale of 2 stretches the life: this number outlasts the flurry at 3.1 seconds and
    // is gone by 6.1.
    EXPECT_TRUE(slow);
    StepSeconds(3);
    EXPECT_FALSE(slow);
}

TEST_F(FieldWidgets, BlowsOnAnInvincibleUnitShareOneMark) {
    using enum DamageNum::DamageOption;
    DamageNum& mark = numbers.AddDamage({30, Invincible}, {300, 0});
    StepSeconds(0.3);
    // Sharing needs the same place and the same option; the two calls after this one change one of
    // them each and get a new number.
    EXPECT_EQ(&numbers.AddDamage({70, Invincible}, {300, 0}), &mark);
    EXPECT_NE(&numbers.AddDamage({70, Invincible}, {500, 0}), &mark);
    EXPECT_NE(&numbers.AddDamage({70}, {300, 0}), &mark);
    StepSeconds(1);
    EXPECT_NE(&numbers.AddDamage({30, Invincible}, {300, 0}), &mark) << "it has faded";
}

TEST_F(FieldWidgets, NumbersLeaveTheCallForATapReadable) {
    const auto heightOfNext = [&](float x) { return numbers.AddDamage({12}, {x, 0}).GetNode().LocalPosition().y; };
    std::vector<Handle<DamageNum>> before;
    for (int hit = 0; hit < 6; ++hit) before.push_back(numbers.AddDamage({12}, {300, 0}));
    Node& call = numbers.GetNode().AddChild("Call");
    call.SetLocalPosition({300, 0});
    numbers.KeepBelow(call);
    for (const auto& number : before) EXPECT_TRUE(number->IsFading() || number->GetNode().LocalPosition().y <= 150);

    float highest = 0;
    for (int hit = 0; hit < 20; ++hit) highest = std::max(highest, heightOfNext(300));
    EXPECT_LE(highest, 150);
    call.Destroy();
    Step();
    // The maximum carries over from the first loop, where it was at most 150, so only a number
    // placed after the call has gone can lift it above that.
    for (int hit = 0; hit < 20; ++hit) highest = std::max(highest, heightOfNext(300));
    EXPECT_GT(highest, 150);
}

TEST_F(FieldWidgets, TheBulletTotalCountsBreaksAndBeginsAgain) {
    auto& total = Make<BulletTotalDamage>("BulletTotalDamage");
    const auto shown = [&] { return Sprites(total.GetNode(), "battle_num_bullet_"); };
    EXPECT_EQ(shown(), "");
    total.StartNum();
    total.AddNum(987);
    EXPECT_EQ(shown(), "9 8 7");
    EXPECT_EQ(total.GetNode().Find("Number")->LocalPosition().x, 120);
    total.AddNum(2147483647);
    // 987 + 2147483647 = 2147484634, which is beyond an int, so the total has to be summed in a
    // wider type.
    EXPECT_EQ(shown(), "2 1 4 7 4 8 4 6 3 4");

    // The next Bullet Time begins before the last total has left, and must not be cleared away with it.
    total.NumBreak();
    StepSeconds(1.5);
    total.StartNum();
    // This makes 3.5 seconds since the break, and a broken total is gone within 2.2, as the end of
    // this test shows. A clearing left over from the first break would have wiped the new 0.
    StepSeconds(2);
    EXPECT_EQ(shown(), "0");
    total.NumBreak();
    StepSeconds(2.2);
    EXPECT_EQ(shown(), "");
}

TEST_F(FieldWidgets, TheBoxShowsWhatThePartyHolds) {
    auto& box = Make<DropBoxView>("Treasure");
    // The count stops at 99 because there are two digits, and an empty box hides its picture as
    // well as its number.
    for (const auto& [count, digits] : {std::pair{0, ""}, {7, "7"}, {25, "2 5"}, {150, "9 9"}}) {
        box.InitializeNormal(count);
        EXPECT_EQ(Sprites(root, "questinfo_ire_num"), digits);
        EXPECT_EQ(Sprites(root, "cmnicn_treas_"), count ? "wood" : "");
    }
    box.InitializeRare(4);
    // Joining both lists checks two things at once: any digit left from the count of 150 would
    // follow the word gold.
    EXPECT_EQ(Sprites(root, "cmnicn_treas_") + Sprites(root, "questinfo_ire_num"), "gold");
}

TEST_F(FieldWidgets, AStepBoxChangesOnlyWhenItsRarityRises) {
    const struct {
        int from, to;
        const char* show;
        const char* box;
    } cases[] = {{3, 4, "UpgradeLv1", "gold"}, {1, 5, "UpgradeLv2", "rainb"}, {4, 4, "", "gold"}, {4, 2, "", "gold"}};
    for (const auto& [from, to, show, sprite] : cases) {
        // The sprites are read from the whole root, so the box of the previous case has to go
        // first.
        root.DestroyChildren();
        auto& box = Make<DropBoxView>("Treasure");
        box.InitializeRare(from);
        const std::string before = Sprites(root, "cmnicn_treas_");
        // When the rarity does not rise, the routine has already finished by the time Start
        // returns.
        const RunningRoutine drop = box.Start(box.DropRare(to, {-300, -120}));
        EXPECT_EQ(drop.IsRunning(), *show != 0);
        if (*show) {
            ASSERT_TRUE(StepUntil([&] { return bool(World::Current().FindActive(show)); }, 3));
            // The old box must stay visible while the upgrade show is on; the new sprite is only
            // due once the routine is over.
            EXPECT_EQ(Sprites(root, "cmnicn_treas_"), before);
        }
        ASSERT_TRUE(StepUntil([&] { return !drop.IsRunning(); }, 3));
        EXPECT_EQ(Sprites(root, "cmnicn_treas_"), sprite);
    }
}

TEST_F(FieldWidgets, BuffsOfOneFrameShareAPopUpAndShowTheirSignsInTurn) {
    EffectManager& effects = root.Add<EffectManager>();
    BuffEffect& popUps = root.Add<BuffEffect>(effects);
    for (const int buff : {101, 102, 103}) popUps.AddBuff(buff, false);
    popUps.AddBuff(500, true);
    EXPECT_EQ(effects.LiveCount(), 2);
    EXPECT_EQ(Sprites(root, "icn_battle_"), "buff001 debuff006");

    StepSeconds(0.4);
    // The three buffs map to 001, 003 and 002 and appear one after another in the order they were
    // added. The longer prefix leaves out the debuff, which has a pop-up of its own.
    EXPECT_EQ(Sprites(root, "icn_battle_buff"), "001 003");
    StepSeconds(0.3);
    EXPECT_EQ(Sprites(root, "icn_battle_buff"), "001 003 002");
    popUps.AddBuff(101, false);
    // A buff from a later frame opens a new pop-up, even while the earlier ones are still alive.
    EXPECT_EQ(effects.LiveCount(), 3);
}

} // namespace
} // namespace orvane::test
