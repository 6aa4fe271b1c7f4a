#pragma once

#include "engine/movie/MoviePlayer.h"
#include "engine/scene/Part.h"
#include "engine/ui/Image.h"
#include "game/framework/input/Gesture.h"
#include "game/media/assets/LoadedAssets.h"
#include "game/screens/gacha/presentation/MovieArchives.h"
#include "game/screens/gacha/presentation/PresentationChoice.h"

namespace orvane {

// All that the states of one presentation share: the stage, the media, the draw and its play list.
struct GachaContainer {
    static constexpr int starsInARow = 5;

    struct Parts {
        Part<MoviePlayer> backPlayer{"BackScreen"};   // The main movie.
        Part<MoviePlayer> frontPlayer{"FrontScreen"}; // The opening, and later the cut-in.
        Part<MoviePlayer> loadPlayer{"LoadScreen"};
        Part<Node> product{"Product"}; // Holds all that shows a character; it is zoomed and shaken.
        Part<Image> charaImg{"CharacterImg"};
        Part<Image> charaImgEffect{"CharacterImgEffect"};
        Part<Image> mask{"Mask"};
        Part<Node> status{"Status"};
        Part<Node> star{"Star"};
        Part<Node> starEffect{"StarEffect"};
    };

    // The players of one character. There are two sets, so that the next is prepared while one is shown.
    struct Channel {
        Handle<MoviePlayer> back;
        Handle<MoviePlayer> front;
        std::array<Handle<MoviePlayer>, starsInARow> stars;
    };

    // Makes the copies of the parts below `root`.
    void BuildStage(Node& root);
    std::vector<Handle<MoviePlayer>> AllPlayers() const;

    // Each of them replaces the player's queue and prepares it.
    void Queue(MoviePlayer& player, const std::vector<PartInfo>& films) const;
    void QueueThenRepeat(MoviePlayer& player, std::string_view first, std::string_view repeated) const;
    void PrepareCharacter(const Channel& channel, int rarity) const;
    void PrepareStar(MoviePlayer& star) const;

    SpritePtr PictureOf(const DrawnCharacter& drawn) const;

    Parts parts;
    std::array<Channel, 2> channels;
    std::array<Handle<Node>, starsInARow> starEffects;
    Handle<Gesture> gesture;

    MovieArchives movies;
    SortTables sortTables;
    LoadedAssets characterAssets;
    std::vector<LoadedAssets> voices;
    bool areCharactersLoaded = false;

    std::vector<DrawnCharacter> results; // In the order in which they are shown.
    ProductionTable productionTable;
};

} // namespace orvane
