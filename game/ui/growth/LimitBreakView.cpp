/*
 * Builds the celebration of a limit break, and also a plain row of lit and unlit marks. Open makes
 * the template's instance and adds the component, whose OnCreate binds the parts and the closing
 * tap. Only then can Open fill both images and add a mark for each break.
 */
#include "game/ui/growth/LimitBreakView.h"

#include "engine/scene/Node.h"
#include "engine/scene/Template.h"
#include "game/media/assets/Archives.h"
#include "game/ui/Button.h"
#include "game/ui/icon/ArchivePicture.h"

namespace orvane {
namespace {

const auto limitBreakViewCheck = PartsCheck::Of<LimitBreakView::Parts>(Archives::limitBreak, "LimitBreakStage");

constexpr float pictureEffectZ = -60;
constexpr float markEffectZ = -80;

} // namespace

void ShowLimitBreakMarks(Node& row, std::int64_t lit, int total) {
    const float side = row.Size().y;
    row.DestroyChildren();
    for (int index = 0; index < std::min(total, mostLimitBreakMarks); ++index) {
        Node& mark = row.AddChild("limitBreakIcon");
        mark.SetSize({side, side});
        mark.Add<WorldSprite>().SetSprite(index < lit ? "cmnicn_limitbreak" : "cmnicn_limitbreakbase");
    }
}

Node& LimitBreakView::Open(std::string_view templateName, Node& parent, const std::string& archive, int breaksBefore,
                           int breaksNow) {
    auto& view = Instantiate(templateName, parent).Add<LimitBreakView>();
    // GladPictureIn looks the sprite up at once, so the archive must be loaded before Open is
    // called.
    for (const Part<Image>& image : {view.parts.picture, view.parts.echo})
        ArchivePicture::Show(*image, archive, GladPictureIn(archive));
    Instantiate("eff_LimitBreak1", view.parts.picture.GetNode()).SetZ(pictureEffectZ);
    // With 2 breaks before and 4 now, indexes 0 and 1 stand still, and 2 and 3 spin in. The cap
    // counts too: from 10 to 11 there are ten marks, none of them new.
    for (int index = 0; index < std::min(breaksNow, mostLimitBreakMarks); ++index) view.AddMark(index >= breaksBefore);
    return view.GetNode();
}

void LimitBreakView::OnCreate() {
    parts = BindParts<Parts>(GetNode());
    GetNode().Get<Button>()->Clicked.Connect(this, [this] { GetNode().Destroy(); });
}

void LimitBreakView::AddMark(bool isNew) {
    Node& mark = Instantiate("LimitBreakMoveIcon", *parts.marks);
    Part<Node>(mark, "LimitBreak").SetActive(!isNew);
    Part<Node>(mark, "LimitBreak_Anim").SetActive(isNew);
    if (isNew) Instantiate("eff_LimitBreak2", mark).SetZ(markEffectZ);
}

} // namespace orvane
