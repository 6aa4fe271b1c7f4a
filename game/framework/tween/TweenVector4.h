#pragma once

#include "game/framework/tween/TweenValue.h"

namespace orvane {

// Four free numbers, handed to a callback in each frame or read with `GetResult`.
class TweenVector4 : public TweenValue {
public:
    Callback<Vec4> rateUpdateCallback;

    void Initialize(Callback<Vec4> callback, Vec4 start, Vec4 end, const Tween::Param& parameters);
    Vec4 FromRate() const { return from; }
    Vec4 ToRate() const { return to; }

private:
    Vec4 ReadValue(const Attributes& attributes, std::string_view name) const override;
    void Push(Node&, Vec4 value) override { rateUpdateCallback(value); }
    void WriteFirst(Node&, Vec4) override {}
};

} // namespace orvane
