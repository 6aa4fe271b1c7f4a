#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Text.h"

namespace orvane {

namespace api {
struct CacheMasterCharacter;
struct UserCharacter;
} // namespace api
class CharacterData;

// The detail's tab that tells who a character is: nickname, world and story, and who drew and voiced it.
class CharacterBasicInfo : public Component {
public:
    void Initialize(const CharacterData& character);
    // A character that the master data does not know has empty texts.
    // No caller yet.
    void InitializeOther(const api::UserCharacter& record);

    void OnCreate() override { parts = BindParts<Parts>(GetNode()); }

    struct Parts {
        Part<Text> nickname{"NicknameName"};
        Part<Text> world{"WorldName"};
        Part<Text> story{"Message"};
        Part<Text> illustrator{"Illustrator"};
        Part<Text> voiceActor{"CvName"};
    };

private:
    void Show(const api::CacheMasterCharacter& master);

    Parts parts;
};

} // namespace orvane
