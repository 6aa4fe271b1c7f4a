#pragma once

#include "game/server/requests/CharacterRequests.h"
#include "game/ui/dialog/CommonDialogBase.h"

namespace orvane {

class CharacterSkillData;
class SpecialAttackData;

// Asks whether a skill or a special attack shall rise by one level. OK works only when the player holds all of the
// cost.
class CharacterSkillStrength : public CommonDialogBase {
public:
    struct Offer {
        Caption title;
        Caption explanation;
        DialogSizeType size;
        Markup countFormat;
        int level; // The present one.
        std::vector<api::RequestParamMaterial> cost;
    };

    static Offer OfferFor(const CharacterSkillData& skill);
    static Offer OfferFor(const SpecialAttackData& attack);
    static Task<bool> Ask(Offer offer);

    explicit CharacterSkillStrength(Offer offer) : offer(std::move(offer)) {}

private:
    void Initialize() override;
    void AddMaterial(Node& row, const api::RequestParamMaterial& material) const;

    Offer offer;
};

} // namespace orvane
