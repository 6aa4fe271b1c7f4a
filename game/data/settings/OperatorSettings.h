#pragma once

#include <string>

namespace orvane {

// The keys, addresses and legal texts that whoever runs the game puts into the build, as the built-in text
// "Settings/operator".
struct OperatorSettings {
    // A service that sends notifications to devices. Without an endpoint there is none.
    struct CloudPush {
        std::string endpoint;
        std::string region;
        std::string accessKey;
        std::string secretKey;
        std::string applicationId;
    };

    // Plain texts. One that is left empty stays the neutral sample of the text table.
    struct Legal {
        std::string copyright; // One line.
        std::string paidCurrencyNotice;
        std::string termsOfUse;
    };

    // Read at first use. Tests may change it.
    static OperatorSettings& Get();

    // Puts the legal texts into their rows of the text table.
    void ApplyLegalTexts() const;

    std::string deviceBackupSecret; // Changing it makes the backups of all devices useless.
    std::string pushToken;          // Stands in for the token that a phone's notification service hands out.
    CloudPush cloudPush;
    std::string officialSiteUrl;
    std::string migrationHelpUrl; // A full address, or a path on the asset server.
    std::string newsUrl;          // For a server that names none.
    Legal legal;
};

} // namespace orvane
