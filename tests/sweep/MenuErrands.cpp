// The entries of the menus at home that ask the server and stay at home.

#include "tests/sweep/Errand.h"

namespace orvane::test {
namespace {

Errand::Stretch Open(std::vector<std::string_view> buttons) {
    return [buttons](Journey&) {
        for (const std::string_view button : buttons) Tap(button);
        StepSeconds(1);
        PatientPlayer().PressOnUntilHome();
    };
}

const Errands menuErrands{
    {.name = "ReadTheNews", .walk = Open({"NoticeButton"}), .asks = {"pages/news.html"}},
    {.name = "ReadTheTerms", .walk = Open({"MenuButton", "TermsOfServiceButton"})},
    {.name = "ReadTheInquiryPage", .walk = Open({"MenuButton", "InquiryButton"})},
    {.name = "OpenTheOptions", .walk = Open({"MenuButton", "OptionSettingButton"}), .asks = {"player/change_name"}}};

} // namespace
} // namespace orvane::test
