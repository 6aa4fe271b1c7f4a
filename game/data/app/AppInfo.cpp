/*
 * Keeps what the server's title answer says about web addresses, terms and updates, and decides
 * whether the client is outdated. `SetFromTitle` writes one run-wide `TitleInfo` and the getters
 * read it, so before the first answer they work from its defaults. `CheckForUpdates` joins that
 * record's flag with the latest version held by `GlobalMemoryData`, whose `Reset` leaves the
 * record as it is.
 */
#include "game/data/app/AppInfo.h"

#include "engine/base/Parsing.h"
#include "engine/base/Services.h"
#include "engine/data/Digest.h"
#include "game/data/app/GlobalMemoryData.h"
#include "game/data/settings/OperatorSettings.h"
#include "game/server/CommonConstant.h"

#include <ranges>
#include <vector>

namespace orvane {
namespace {

struct TitleInfo {
    bool isAnswered = false;
    int termsVersion = 0;
    std::string termsUrl;
    std::string inquiryUrl;
    std::string informationUrl;
    std::string specifiedCommercialTransactionsUrl;
    std::string appStoreUrl;
    bool isAppUpdate = false;
};

} // namespace

int VersionString::ConvertToInt(std::string_view version) {
    std::vector<int> numbers;
    for (const auto part : std::views::split(version, '.')) {
        std::string digits(part.begin(), part.end());
        // Only the third part may carry letters: "3b" is read as 3, while a second part "2b" goes
        // to the parser as it is.
        if (numbers.size() == 2) std::erase_if(digits, [](char letter) { return letter < '0' || letter > '9'; });
        const auto number = ParseNumber<int>(digits);
        if (!number) return -1;
        numbers.push_back(*number);
    }
    switch (numbers.size()) {
    case 1: return numbers[0];
    case 2: return numbers[0] << 16 | numbers[1];
    // The order holds while the second and third parts stay below 4096: a third part of 4096 would
    // reach bit 12 and count towards the second.
    case 3: return numbers[0] << 24 | numbers[1] << 12 | numbers[2];
    default: return -1;
    }
}

int VersionString::CompareVersion(std::string_view latest, std::string_view current) {
    const int a = ConvertToInt(latest), b = ConvertToInt(current);
    return (a > b) - (a < b);
}

std::string AppInfo::ClientVersion() {
    return ORVANE_VERSION;
}

int AppInfo::PlatformType() {
    return CommonConstant::PLATFORM_TYPE::ANDROID;
}

void AppInfo::SetFromTitle(const api::TitleGetRequest::ResponseParam& answer) {
    // An empty address in a later answer must not wipe out one that an earlier answer gave.
    const auto take = [](std::string& kept, const std::string& given) {
        if (!given.empty()) kept = given;
    };
    TitleInfo& info = Service<TitleInfo>();
    info.isAnswered = true;
    info.termsVersion = answer.terms_version;
    take(info.termsUrl, answer.terms_url);
    take(info.inquiryUrl, answer.inquiry_url);
    take(info.specifiedCommercialTransactionsUrl, answer.specified_commercial_transactions_url);
    take(info.appStoreUrl, answer.app_store_url);
    // Taken even when empty, since `InformationUrl` reads that as the sign to use the operator's
    // setting.
    info.informationUrl = answer.information_url;
    // Set anew by each answer, so one without a version takes the flag back.
    info.isAppUpdate = !answer.app_update.version.empty();
}

bool AppInfo::HasTitleAnswer() {
    return Service<TitleInfo>().isAnswered;
}

int AppInfo::TermsVersion() {
    return std::max(Service<TitleInfo>().termsVersion, 0); // Nobody could agree to a negative one.
}

const std::string& AppInfo::TermsUrl() {
    return Service<TitleInfo>().termsUrl;
}

const std::string& AppInfo::InquiryUrl() {
    return Service<TitleInfo>().inquiryUrl;
}

// Works on a copy, so the stored address keeps its marker and each call uses the token of that
// moment. Only the first marker is replaced.
std::string AppInfo::InformationUrl() {
    constexpr std::string_view reader = "{reader}";
    const std::string& named = Service<TitleInfo>().informationUrl;
    std::string url = named.empty() ? OperatorSettings::Get().newsUrl : named;
    if (const std::size_t place = url.find(reader); place != url.npos)
        url.replace(place, reader.size(), digest::Sha256(GlobalMemoryData::AccessToken()));
    return url;
}

const std::string& AppInfo::SpecifiedCommercialTransactionsUrl() {
    return Service<TitleInfo>().specifiedCommercialTransactionsUrl;
}

const std::string& AppInfo::AppStoreUrl() {
    return Service<TitleInfo>().appStoreUrl;
}

bool AppInfo::IsAppUpdate() {
    return Service<TitleInfo>().isAppUpdate;
}

AppInfo::VersionCheckState AppInfo::CheckForUpdates() {
    // Until another version is set, the latest is the client's own and compares as 0. An
    // unreadable one becomes -1 and so is not newer than, say, 0x1002003.
    const bool outdated = VersionString::CompareVersion(GlobalMemoryData::LatestVersionApp(), ClientVersion()) > 0;
    return outdated || IsAppUpdate() ? VersionCheckState::NewVersionAppReleased : VersionCheckState::None;
}

} // namespace orvane
