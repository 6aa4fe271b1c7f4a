#pragma once

#include <string>

namespace orvane {

// The keys and addresses that whoever runs the game puts into the build, as the built-in text "Settings/operator".
struct OperatorSettings {
    // A service that sends notifications to devices. Without an endpoint there is none.
    struct CloudPush {
        std::string endpoint;
        std::string region;
        std::string accessKey;
        std::string secretKey;
        std::string applicationId;
    };

    // Read at first use. Tests may change it.
    static OperatorSettings& Get();

    std::string deviceBackupSecret; // Changing it makes the backups of all devices useless.
    std::string pushToken;          // Stands in for the token that a phone's notification service hands out.
    CloudPush cloudPush;
    std::string officialSiteUrl;
    std::string migrationHelpUrl; // A full address, or a path on the asset server.
};

} // namespace orvane
