#pragma once

#include "engine/base/Signal.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "engine/ui/Text.h"
#include "game/server/records/MultiRecords.h"
#include "game/ui/Button.h"

namespace orvane {

// The row of one call for yells. A tap on it sends the yell.
class MultiYellTarget : public Component {
public:
    explicit MultiYellTarget(api::MultiSupportRequest request) : request(std::move(request)) {}

    // The server has taken the yell, and the container holds the grown box and this call no more.
    Signal<> Sent;

    void OnCreate() override;

    struct Parts {
        Part<Button> body{"MultiYellTarget"};
        Part<Text> age{"SupportRequestTime"};
        Part<Image> background{"YellTypeBackground"};
        Part<Text> message{"YellTypeMessage"};
        Part<Text> number{"YellNumber"};
    };

private:
    Routine Yell();

    api::MultiSupportRequest request;
};

} // namespace orvane
