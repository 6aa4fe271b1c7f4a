#include "tests/support/Content.h"
#include "engine/scene/Part.h"
#include "engine/scene/Template.h"
#include "tests/support/TestWorld.h"

#include <gmock/gmock.h>

namespace orvane::test {
namespace {

class SampleContent : public testing::Test {
protected:
    SampleContent() {
        for (const std::string& path : AllArchives()) archives[path] = MountArchive(path);
        shelf.SetActive(false);
    }

    std::map<std::string, std::shared_ptr<const AssetArchive>> archives;
    Node& shelf = World::Current().Scene().AddChild("Shelf"); // Inactive, so that no screen begins its work.
};

TEST_F(SampleContent, EveryTemplateBuildsAndEveryAttributeIsUnderstood) {
    std::vector<std::shared_ptr<const Template>> templates;
    for (const auto& [path, archive] : archives)
        for (const std::string& name : archive->Names())
            if (const auto found = archive->Get<Template>(name)) templates.push_back(found);

    ASSERT_FALSE(templates.empty());
    for (const auto& each : templates) each->Instantiate(shelf).Destroy();
    for (const auto& each : templates) EXPECT_THAT(each->UnreadAttributes(), testing::IsEmpty());
}

TEST_F(SampleContent, EveryScreenFindsItsParts) {
    ASSERT_FALSE(PartsCheck::All().empty());
    for (const PartsCheck& check : PartsCheck::All()) {
        SCOPED_TRACE(check.archive + "/" + check.templateName);
        ASSERT_TRUE(archives.contains(check.archive));
        const auto found = archives[check.archive]->Get<Template>(check.templateName);
        ASSERT_TRUE(found);
        Node& instance = found->Instantiate(shelf);
        const Handle<Node> root = check.part.empty() ? instance : instance.Find(check.part);
        ASSERT_TRUE(root) << check.part;
        check.bind(*root); // A missing part is an error in the log.
        instance.Destroy();
    }
}

} // namespace
} // namespace orvane::test
