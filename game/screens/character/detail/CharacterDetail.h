#pragma once

#include "engine/base/Routine.h"
#include "engine/base/Shared.h"
#include "game/data/growth/CharacterValues.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/ui/growth/PagedDetail.h"

#include <memory>

namespace orvane {

class CharacterBasicInfo;
class CharacterData;
class CharacterLevelUp;
class CharacterModelView;
class CharacterSkill;
class CharacterVoice;
class CharacterWeaponChange;

// One character in full, out of several that the player can browse, and the place where the player's own ones grow. It
// covers the scene and the header. Each piece of it is a component of its own; this one shows the character's name and
// numbers, and decides which piece is open.
//
//     assets = co_await CharacterDetail::LoadResources();
//     CharacterDetail::Open(canvas, characters, {this, [this](std::int64_t lastShown) { Rebuild(); }});
class CharacterDetail : public PagedDetail {
public:
    // Whose characters they are, judged by the first: the player's, another player's, or nobody's.
    enum class DetailTypes { Mine, Other, Master };
    using Characters = std::vector<Shared<CharacterData>>;

    // Keep them for as long as a detail may be open.
    static Task<LoadedAssets> LoadResources();
    // There is at least one character. `closed` gets the user character id that was shown last.
    static CharacterDetail& Open(Node& canvas, Characters characters, Callback<std::int64_t> closed = {});

    explicit CharacterDetail(Characters characters);
    ~CharacterDetail() override;

    // For a character of nobody's: makes it, and shows it, as far grown as it can ever be.
    void SetCharacterDataMax(Shared<CharacterData> character);
    // Shows the two growth buttons, greyed.
    void ShowStrengtheningButton();
    // Shows that character's HP, attack and speed, and leaves the rest.
    void UpdateStatusPanel(const CharacterData& character);

    void OnCreate() override;

    struct Parts;

private:
    enum class View { Overview, LevelUp, WeaponList };

    // Of the player's own characters, always the latest record.
    Shared<CharacterData> Shown() const;
    std::int64_t ShownId() const override;
    std::string ShownArchive() const override;
    void ShowEntry() override;
    void OnPictureShown() override;
    void OnClose() override;

    void AddPieces();
    void BindButtons();
    void SetView(View wanted);
    void ShowName(const CharacterData& character);
    void ShowGrowth();

    void OnClickLevelUp();
    Routine BreakLimit();
    void CelebrateLimitBreak(const CharacterValues& before);
    Routine RegisterHelper();

    Characters characters;
    DetailTypes type;
    View view = View::Overview;
    bool showsGrowthButtons = false; // Although they cannot be used.
    bool hidHeader = false;

    std::unique_ptr<Parts> parts;
    Handle<CharacterVoice> voice;
    Handle<CharacterModelView> model;
    Handle<CharacterSkill> skills;
    Handle<CharacterBasicInfo> basicInfo;
    Handle<CharacterLevelUp> levelUp;
    Handle<CharacterWeaponChange> weapon;
};

} // namespace orvane
