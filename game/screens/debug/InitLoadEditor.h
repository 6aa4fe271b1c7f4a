#pragma once

#include "game/shell/flow/SceneBaseController.h"

namespace orvane {

// The developer's way in: it does the first load without logo and title, and then opens any one scene.
//
//     Client::Launch({.firstScene = InitLoadEditor::scene}) && InitLoadEditor::Initialize("SoundTestScene");
class InitLoadEditor final : public SceneBaseController {
public:
    static constexpr char scene[] = "InitLoadEditorScene";

    // Before the first step. False, and logged, when there is no such scene.
    [[nodiscard]] static bool Initialize(std::string sceneToOpen);

private:
    void SceneStart() override { Start(Load()); }
    Routine Load();
};

} // namespace orvane
