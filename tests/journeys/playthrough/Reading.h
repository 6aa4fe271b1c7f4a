#pragma once

namespace orvane::test {

// From home and back: opens every passage of the main story that is new and free, and closes it again. Gives how many.
int ReadTheNews();

} // namespace orvane::test
