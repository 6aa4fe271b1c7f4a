/*
 * Holds the sample's content against the program, and asks a script whether the list of what code
 * asks for is current.
 */
#include "program/check/ContentCheck.h"

#include <gmock/gmock.h>

namespace orvane {
namespace {

TEST(SampleContent, FitsTheCode) {
    EXPECT_THAT(ProblemsInContent(), testing::IsEmpty());
}

TEST(SampleContent, TheListOfWhatCodeAsksForIsUpToDate) {
    EXPECT_EQ(std::system(ORVANE_SOURCE_DIR "/tools/list_asked.py --check"), 0);
}

} // namespace
} // namespace orvane
