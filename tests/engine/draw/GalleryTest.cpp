#include "engine/scene/Template.h"
#include "tests/support/Content.h"
#include "tests/support/Picture.h"
#include "tests/support/TestWorld.h"

#include <gtest/gtest.h>

namespace orvane::test {
namespace {

// The picture is for people to look at; the test fails when anything in it logs an error.
TEST(Gallery, ShowsEveryWidget) {
    MountBuiltinArchives();
    MountArchive("ab/debug/gallery.ab");
    Instantiate("Gallery", World::Current().Scene());
    Step(13);
    Picture("gallery");
}

} // namespace
} // namespace orvane::test
