#include "engine/base/Log.h"
#include "engine/scene/ElementType.h"
#include "engine/ui/Text.h"
#include "game/media/assets/ResourceDownloader.h"

namespace orvane {

namespace {

// Downloads every archive of the server's list, and tells how far it is in the text on its own part.
class DownloadTest : public Component {
    void OnStart() override { Start(Download()); }

    Routine Download() {
        const auto list = co_await ResourceVersionList::Fetch();
        if (!list) co_return Log::Error("The version list: {}", list.error());

        const Handle<Text> status = GetNode().Get<Text>();
        const Handle<ResourceDownloader> downloader = GetNode().AddChild("DlObject").Add<ResourceDownloader>();
        downloader->SetResourceVersionList(*list);
        downloader->DownloadStart();
        while (!downloader->IsComplete()) {
            status->SetText(fmt::format("{:.0f} %", downloader->GetProgress() * 100));
            co_await NextFrame();
        }
        status->SetText("リソースよめました");
        Log::Debug("{}", status->GetText());
    }
};

const auto downloadTestElement = ElementType::Behaviour<DownloadTest>("DownloadTest");

} // namespace

} // namespace orvane
