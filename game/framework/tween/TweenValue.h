#pragma once

#include "game/framework/tween/TweenBase.h"

namespace orvane {

// A tween of up to four numbers; its kinds say what they mean and where they go.
class TweenValue : public TweenBase {
public:
    bool ValueInitialize = true; // One that waits to be started shows its start value meanwhile.

    // Both begin anew. They do not enable a disabled tween.
    void StartTween() { Play(false); }
    void StartReverseTween() { Play(true); }

    // The value of this frame.
    Vec4 GetResult() const { return IsDestroyed() ? Vec4{} : resultValue; }
    // Change the ends of the run under way; the next start takes the kind's own again.
    void EditFromValue(Vec4 value) { fromValue = value; }
    void EditToValue(Vec4 value) { toValue = value; }

    Connection AddCompleteCallBack(const Owner* owner, std::function<void()> listener) {
        return Finished.Connect(owner, std::move(listener));
    }
    void RemoveCompleteCallBack(Connection connection) { Finished.Disconnect(connection); }
    void RemoveCompleteCallBackAll();

    // The node whose look it changes; its own unless it was given another.
    Handle<Node> TargetNode() const { return hasOwnTarget ? targetNode : GetNode(); }

    void Read(const Attributes& attributes) override;
    void OnStart() override;

protected:
    // Takes the ends that every start uses.
    void Configure(Node& target, Vec4 from, Vec4 to, const Tween::Param& parameters);
    virtual void Play(bool reverse);

    // Reads a value as this kind writes it in a template.
    virtual Vec4 ReadValue(const Attributes& attributes, std::string_view name) const = 0;
    // Looks at the target before a run.
    virtual void Prepare(Node&) {}
    virtual void Push(Node& target, Vec4 value) = 0;
    // Shows the start value at once when it is started by hand.
    virtual void WriteFirst(Node& target, Vec4 value) { Push(target, value); }

    Vec4 from;
    Vec4 to;

private:
    void Apply() override;
    void Rewind(bool reverse);
    Node* Target() const { return hasOwnTarget ? targetNode.Get() : &GetNode(); }

    Handle<Node> targetNode;
    bool hasOwnTarget = false;
    bool startedByHand = false;
    Vec4 fromValue;
    Vec4 toValue;
    Vec4 resultValue;
};

} // namespace orvane
