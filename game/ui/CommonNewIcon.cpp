/*
 * Puts a copy of a template under the component's node when the component is created. The template
 * has to be loaded by then: otherwise OnCreate only logs an error, and nothing here adds the mark
 * later.
 */
#include "game/ui/CommonNewIcon.h"

#include "engine/base/Log.h"
#include "engine/data/AssetLibrary.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "game/media/assets/AppAssetManager.h"
#include "game/media/assets/Archives.h"

namespace orvane {

namespace {

const auto commonNewIconElement = ElementType::Part<CommonNewIcon>("NewIcon");

} // namespace

Task<> CommonNewIcon::LoadResource() {
    AppAssetManager::Keep(co_await AppAssetManager::Load(Archives::newIcon));
}

void CommonNewIcon::OnCreate() {
    if (const auto look = AssetLibrary::Find<Template>("CommonNewIcon"))
        look->Instantiate(GetNode());
    else
        Log::ErrorOnce("The template of the NEW mark has not been loaded.");
}

} // namespace orvane
