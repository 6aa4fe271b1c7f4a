#pragma once

#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

// A dialog that ends with a value, or with none when it is cancelled.
//
//     class PartyDialog : public ChoiceDialog<int> { ... SetChoiceButton(*parts.ok, partyNo); ... };
//     if (const std::optional<int> partyNo = co_await OpenDialog<PartyDialog>("Parties").Choose()) ...
template <class Value> class ChoiceDialog : public CommonDialogBase {
public:
    // Ends when the dialog is gone.
    Task<std::optional<Value>> Choose() const { return AwaitChoice(Answer(), chosen); }

protected:
    void Decide(Value value) {
        if (FadeOut(DialogAnswer::Yes)) chosen.Resolve(std::move(value));
    }
    void SetChoiceButton(Button& button, Value value) {
        SetButtonEvent(button, {this, [this, value] { Decide(value); }});
    }

private:
    // Not a routine of the dialog, because it outlives it.
    static Task<std::optional<Value>> AwaitChoice(Task<DialogAnswer> answer, Pending<Value> chosen) {
        if (co_await answer != DialogAnswer::Yes) co_return std::nullopt;
        co_return co_await chosen;
    }

    Pending<Value> chosen;
};

} // namespace orvane
