#pragma once

#include "game/server/AppTime.h"
#include "game/server/requests/AccountRequests.h"

#include <string>
#include <string_view>

namespace orvane {

// Makes dotted versions comparable. Only versions with the same number of parts compare meaningfully.
class VersionString {
public:
    // "2" is 2, "1.2" is 0x10002, "1.2.3" and "1.2.3b" are 0x1002003. Anything else is -1.
    static int ConvertToInt(std::string_view version);
    // 1 when `latest` is newer, -1 when it is older, else 0.
    static int CompareVersion(std::string_view latest, std::string_view current);
};

// Who this client is, which web pages the server has named, and whether the client must be updated.
class AppInfo {
public:
    enum class VersionCheckState { None, NewVersionAppReleased, ExternalDataUpdated };

    static constexpr std::string_view Language = "ja-JP";
    static constexpr int UtcOffset = AppTime::UtcOffset;
    static constexpr int ResourceVersion = 1;
    static std::string ClientVersion();
    static int PlatformType();

    // What the title's request handed out. An address that an answer leaves empty stays as it was, except that of the
    // news, which falls back to a setting of the operator. So it does before any answer: the maintenance notice leads
    // there also when the server refuses the title's request.
    static void SetFromTitle(const api::TitleGetRequest::ResponseParam& answer);
    static bool HasTitleAnswer(); // In this run.
    static int TermsVersion();
    static const std::string& TermsUrl();
    static const std::string& InquiryUrl();
    // In it "{reader}" stands for the digest of the access token: the server can tell who has read the news, and nobody
    // can say so for another player.
    static std::string InformationUrl();
    static const std::string& SpecifiedCommercialTransactionsUrl();
    static const std::string& AppStoreUrl();
    static bool IsAppUpdate();

    // A version that cannot be read never locks a player out: the client then counts as current.
    static VersionCheckState CheckForUpdates();
};

} // namespace orvane
