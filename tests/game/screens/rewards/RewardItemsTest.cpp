/*
 * Checks how reward slots pick their picture and words, and how a row of slots spreads a list of
 * rewards. Pictures can arrive some frames after Initialize, so the tests wait with RunUntil on a
 * condition that looks at the drawn image. The slots come from a small template declared here, and
 * the labels are read back as one joined string.
 */
#include "engine/scene/Template.h"
#include "game/server/CommonConstant.h"
#include "game/ui/SpriteConstant.h"
#include "game/ui/icon/ItemNumController.h"
#include "tests/game/screens/rewards/RewardsTest.h"

namespace orvane::test {
namespace {

using enum CommonConstant::RESOURCE_TYPE;

class RewardItems : public RewardsTest {
protected:
    // The names in this template are the ones by which the tests find the icon and the words.
    RewardItems() {
        MountFiles({{"Slot.xml", R"(<Template name="Slot" size="96 96"><ItemNumController/>
            <Sprite name="icon" size="74 74"/><Text name="Num"/>
            <Object name="RewardName"><Text name="InitiateReward"/></Object></Template>)"}});
    }

    static ItemNumController& AddSlot(Node& parent) { return *Instantiate("Slot", parent).Get<ItemNumController>(); }
    // Holds once the image at the path is active, has a sprite and is fully opaque, so a picture
    // that is still fading in does not count yet. It serves both as a wait and as a direct check.
    static Condition Draws(std::string path) {
        return {path + " draws a sprite", [path] {
                    const Handle<Image> image = Stage().Find<Image>(path);
                    return image && image->IsActive() && image->GetSprite() && image->GetColor().a == 1;
                }};
    }
};

// One slot takes all the rewards in turn, so anything left over from the reward before would show
// up in the next case.
TEST_F(RewardItems, EachKindHasItsPictureAndASlotCanBeFilledAgain) {
    ItemNumController& slot = AddSlot(Stage());
    const struct {
        api::RewardArray reward;
        const char* picture;
        const char* words;
    } cases[] = {
        {{.type = CHARACTER, .id = 1061, .number = 2}, "CharacterIcon", ""},
        {{.type = MONEY, .number = -3}, "icon", "x-3"},
        {{.type = WEAPON, .id = 6, .number = 1}, "WeaponIcon", ""},
        {{.type = GUARDIAN, .id = 2, .number = 1}, "icon", ""},
        {{.type = CHARACTER, .id = 999, .number = 1}, "icon", ""}, // Unknown to the master data.
        {{.type = MATERIAL, .id = 1001, .number = 5}, "icon", "x5"},
    };
    for (const auto& [reward, picture, words] : cases) {
        SCOPED_TRACE(reward.type);
        slot.Initialize(reward);
        RunUntil(Draws(picture));
        EXPECT_EQ(LabelOf(slot.GetNode()), words);
        // A character or weapon adds one child of its own below the icon, while the plain pictures
        // use the icon itself. A count of 0 also proves that the previous child is gone.
        EXPECT_EQ(Stage().Find("icon")->ChildCount(), picture == std::string("icon") ? 0 : 1);
    }
}

TEST_F(RewardItems, APictureComesWhenItsSlotIsShownUnlessItIsOutOfDate) {
    ItemNumController& slot = AddSlot(Stage());
    slot.GetNode().SetActive(false);
    slot.Initialize({.type = GUARDIAN, .id = 2, .number = 1});
    // A second passes while the slot is hidden. Its picture is still absent right after it is
    // shown, so the load begins with the showing.
    StepSeconds(1);
    slot.GetNode().SetActive(true);
    EXPECT_FALSE(Draws("icon"));
    RunUntil(Draws("icon"));

    slot.Initialize({.type = GUARDIAN, .id = 3, .number = 1});
    // The coin replaces guardian 3 before that picture can arrive. After a second the coin must
    // still be there, or the late picture has overwritten it.
    slot.Initialize({.type = MONEY, .number = 1});
    StepSeconds(1);
    EXPECT_EQ(Stage().Find<Image>("icon")->GetSprite(), Sprite::Named(SpriteConstant::CoinIconName));
}

TEST_F(RewardItems, ARowShowsWhatFitsAndEmptiesTheRest) {
    Node& node = Stage().AddChild("Row");
    for (int number = 1; number <= 24; ++number) AddSlot(node).GetNode().SetName(fmt::format("Item{}", number));
    auto& row = node.Add<ItemsController>();

    // 30 rewards meet 24 slots: the last slot is filled and the other six rewards are dropped.
    row.Initialize(std::vector<api::RewardArray>(30, {.type = MONEY, .number = 9}));
    EXPECT_EQ(LabelOf(*node.Find("Item24")), "x9");

    const std::vector<api::RewardArray> rewards{{.type = MONEY, .number = 1},
                                                {.type = MONEY, .number = 0},
                                                {.type = MONEY, .number = 3},
                                                {.type = MONEY, .number = 4},
                                                {.type = MONEY, .number = 5}};
    // The reward with number 0 leaves its slot empty, and those behind it do not move up. The
    // second list has four entries for five rewards, so it may be shorter. Item6 still held x9
    // from the first call and has to be emptied.
    row.Initialize(rewards, std::vector{2, 4, 3, 8});
    EXPECT_EQ(LabelOf(node), "x1 | MVP報酬 | x3 | x4 | 人数MAX | x5");
    EXPECT_FALSE(Shown("Item2/icon"));
    EXPECT_FALSE(Shown("Item6/icon"));
}

} // namespace
} // namespace orvane::test
