#pragma once

namespace orvane::test {

// What the program says when a test ends it: a sanitizer's report, a crash, or the alarm of a test that never ends. The
// latest speaker holds.
void SayAtDeath(void (*speak)());

// Names the test under way and those behind it, which did not run.
void NameTestsThatDidNotRun();

} // namespace orvane::test
