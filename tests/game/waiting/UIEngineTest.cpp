/*
 * Builds panels from zipped templates and checks the widgets, pictures and parents they get. A
 * panel handle finds its parts by name or path, and its root widget can be asked in the same way.
 * Disposing that widget ends the panel together with its parts.
 */
#include "engine/ui/Image.h"
#include "game/framework/resource/Resource.h"
#include "game/waiting/resources/UI.h"
#include "tests/support/Content.h"
#include "tests/support/ExpectedError.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

// An empty widget gives false, since the cast of a null pointer stays null.
template <class Kind> bool Is(const Shared<kernel::UIWidget>& widget) {
    return dynamic_cast<Kind*>(widget.Get()) != nullptr;
}

Shared<kernel::UIHandle> LoadPanel() {
    const Shared<Resource> resource = Resource::Create("panel", "Panel", "UIEngine");
    // The root has scale 2 so that a later test can see the scale being reset, and the strip has a
    // uv range two pictures wide.
    resource->Load(MakeZip({{"Panel.xml", R"(<Template name="Panel" as="Layer" scale="2">
        <TapArea name="Ok"><Text text="OK"/></TapArea>
        <Image name="Icon"/><Image name="Strip" uv="0 0 2 1"/></Template>)"}}));
    EXPECT_TRUE(resource->IsAvailable());
    return kernel::UI::Create(*resource);
}

TEST(UIEngine, GivesEachPartTheWidgetOfItsKind) {
    const auto panel = LoadPanel();
    EXPECT_TRUE(Is<UIEngineCanvas>(panel->Widget()));
    EXPECT_TRUE(Is<UIEngineImage>((*panel)["Icon"]));
    // A uv range beyond the single picture makes this a raw image, unlike the plain Icon.
    EXPECT_TRUE(Is<UIEngineRawImage>((*panel)["Strip"]));
    (*panel)["Ok"]->SetText("はい");
    // The text was set on the tap area but arrives at the Text node below it.
    EXPECT_EQ((*panel)["Ok/Text"]->Text(), "はい");

    // The two messages differ only by a space, which tells whether the handle or the widget
    // reported the missing part.
    const ExpectedError ofHandle("Cancel がないよ。");
    const ExpectedError ofWidget("Cancelがないよ。");
    EXPECT_FALSE((*panel)["Cancel"]);
    EXPECT_FALSE((*panel->Widget())["Cancel"]);
}

TEST(UIEngine, APanelFindsThePicturesOfItsOwnArchive) {
    const std::string png(OpenArchive("ab/builtin/atlas.ab")->File("ui/gauge_hp.png").value().bytes);
    const Shared<Resource> resource = Resource::Create("panel", "Panel", "UIEngine");
    resource->Load(
        MakeZip({{"own.png", png}, {"Panel.xml", R"(<Template name="Panel" as="Image" sprite="own" size="1 1"/>)"}}));
    const auto widget = kernel::UI::Create(*resource)->Widget();
    const SpritePtr sprite = widget->Transform()->Get<Image>()->GetSprite();
    // A name that was not found in the panel's own archive would show up as a placeholder here.
    EXPECT_FALSE(sprite->IsPlaceholder());
    // The template starts at 1 by 1, so the size can only match if it is taken from the picture.
    widget->SetNativeSize();
    EXPECT_EQ(widget->Transform()->Size(), sprite->Size());
}

TEST(UIEngine, APanelIsPlacedUnderATaggedRootAndEndsWhenDisposed) {
    Node& scene =
        Build(R"(<Template name="T"><Object name="Hud"/><Object name="Hud"><Tag word="Front"/></Object></Template>)");
    // With a tag given, the name alone is not enough. Without one, the first object of that name
    // is taken.
    EXPECT_FALSE(kernel::UI::FindRoot("Hud", "Back"));
    EXPECT_EQ(kernel::UI::FindRoot("Hud")->Transform().Get(), &scene.ChildAt(0));

    const auto panel = LoadPanel();
    panel->SetParent(*kernel::UI::FindRoot("Hud", "Front"));
    EXPECT_EQ(panel->Transform()->Parent(), &scene.ChildAt(1));
    // Moving the panel under its root has reset the scale of 2 from the template.
    EXPECT_EQ(panel->Transform()->Scale(), (Vec2{1, 1}));

    // The icon is fetched before the disposal, because afterwards the panel no longer leads to it.
    const auto icon = (*panel)["Icon"];
    panel->Widget()->Dispose();
    EXPECT_TRUE(icon->IsDisposed());
    const ExpectedError error("missing object");
    EXPECT_FALSE(panel->Widget());
}

} // namespace
} // namespace orvane::test
