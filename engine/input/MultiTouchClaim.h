#pragma once

namespace orvane {

// While any of these lives, multi-touch is on, whatever `Input::SetMultiTouchEnabled` has been told.
class MultiTouchClaim {
public:
    MultiTouchClaim();
    MultiTouchClaim(const MultiTouchClaim&) = delete;
    MultiTouchClaim& operator=(const MultiTouchClaim&) = delete;
    ~MultiTouchClaim();
};

} // namespace orvane
