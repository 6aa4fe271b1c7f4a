#include "game/ui/icon/ArchivePicture.h"

#include "engine/scene/Node.h"
#include "engine/ui/Image.h"
#include "game/media/assets/AppAssetManager.h"

namespace orvane {

void ArchivePicture::Show(Image& image, std::string archivePath, std::string_view spriteName, Callback<> onShown) {
    // The old wish goes last, as it may be the only one that holds the archive.
    const Handle<ArchivePicture> old = image.GetNode().Get<ArchivePicture>();
    image.GetNode().Add<ArchivePicture>(image, std::move(archivePath), spriteName, std::move(onShown));
    if (old) old->Destroy();
}

void ArchivePicture::Cancel(Image& image) {
    if (const Handle<ArchivePicture> wish = image.GetNode().Get<ArchivePicture>()) wish->Destroy();
}

ArchivePicture::ArchivePicture(Image& image, std::string archivePath, std::string_view spriteName, Callback<> onShown)
    : image(image), archivePath(std::move(archivePath)), spriteName(spriteName), onShown(std::move(onShown)) {}

void ArchivePicture::OnCreate() {
    if (AppAssetManager::GetAsset<Sprite>(archivePath, spriteName)) return Apply();
    image->SetSprite(nullptr);
    image->SetEnabled(false);
}

void ArchivePicture::OnEnable() {
    if (archive.IsEmpty()) Start(Load());
}

Routine ArchivePicture::Load() {
    archive = co_await AppAssetManager::Load(archivePath);
    if (!isApplied) Apply();
}

void ArchivePicture::Apply() {
    isApplied = true;
    image->SetSprite(AppAssetManager::GetAsset<Sprite>(archivePath, spriteName));
    image->SetEnabled(image->GetSprite() != nullptr);
    onShown();
}

} // namespace orvane
