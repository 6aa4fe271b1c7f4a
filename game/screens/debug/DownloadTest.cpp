#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Text.h"
#include "game/media/assets/AssetBundleList.h"
#include "game/media/assets/ResourceDownloader.h"

namespace orvane {

namespace {

// Downloads every archive of the built-in list, and tells how far it is in the text on its own part.
class DownloadTest : public Component {
    void OnStart() override { Start(Download()); }

    Routine Download() {
        const auto paths = AssetBundleList::Paths();
        if (!paths) co_return Log::Error("AssetBundleList: {}", paths.error());

        const Handle<Text> status = GetNode().Get<Text>();
        const Handle<ResourceDownloader> downloader = GetNode().AddChild("DlObject").Add<ResourceDownloader>();
        downloader->SetList(*paths);
        downloader->DownloadStart();
        while (!downloader->IsComplete()) {
            status->SetText(fmt::format("{:.0f} %", downloader->GetProgress() * 100));
            co_await NextFrame();
        }
        status->SetText("リソースよめました");
        Log::Debug("{}", status->GetText());
    }
};

const auto element = ElementType::Behaviour<DownloadTest>("DownloadTest");

} // namespace

} // namespace orvane
