/*
 * Turns the summary of a draw into the play list of its show by drawing rows from weighted tables.
 * The vibration count from the scenario row comes first, because it selects the gate, timing and
 * tap tables. The main films are then appended in playing order: the arrival, the gates, and one
 * ending at most. Inside, a bad table or cell is thrown as Malformed; ChoosePresentation turns
 * that into an error value, so callers get a whole show or none.
 */
#include "game/screens/gacha/presentation/PresentationChoice.h"

#include "engine/base/Parsing.h"
#include "game/screens/gacha/presentation/GachaMedia.h"
#include "game/server/records/MasterTables.h"

#include <fmt/format.h>

namespace orvane {

namespace {

using namespace GachaCues;
using namespace GachaMovies;

struct Malformed {
    std::string problem;
};

// A drawn row, which knows its table for the sake of messages.
struct Row {
    // A missing column is an error and not an empty text, which would otherwise pass for "no" in
    // the comparisons below. The reference points into this row and ends with it.
    const std::string& operator[](std::string_view column) const {
        const auto found = values.find(column);
        if (found == values.end()) throw Malformed{fmt::format("{}: a row has no column {}", table, column)};
        return found->second;
    }
    int Number(std::string_view column) const {
        if (const auto number = ParseNumber<std::int16_t>((*this)[column])) return *number;
        throw Malformed{fmt::format("{}: {} is no whole number", table, column)};
    }

    std::string table;
    TypeResult values;
};

// A gate in one of its colours. Only the last has a strain and an opening.
struct Gate {
    std::string_view column;
    std::string_view color;
    std::string_view movie;
    std::string_view cue;
    std::string_view strain;
    std::string_view opening;
};

// The order is the playing order of the gates. The rows of one column differ in colour, so at most
// one of them matches a drawn row.
constexpr Gate gates[] = {
    {"SU1", "def", Step1Blue, SE_GA_1005_ignition_nomal},
    {"SU2", "def", Step2Blue, SE_GA_1005_ignition_nomal},
    {"SU2", "silver", Step2Silver, SE_GA_1006_ignition_silver},
    {"SU3", "def", Step3Blue, SE_GA_1005_ignition_nomal, AoriBlue, OpenBlue},
    {"SU3", "silver", Step3Silver, SE_GA_1006_ignition_silver, AoriSilver, OpenSilver},
    {"SU3", "gold", Step3Gold, SE_GA_1007_ignition_gold, AoriGold, OpenGold},
};

class Chooser {
public:
    // Only references are kept, so the arguments must outlive the chooser. It serves for one show,
    // since Choose moves the result out.
    Chooser(const DrawSummary& draw, const SortTables& tables, const RandomBelow& random)
        : draw(draw), tables(tables), random(random) {}

    ProductionTable Choose() {
        // Reordering these steps changes the order of the films, and also which number from
        // `random` each table receives.
        const int vibrations = ChooseScenario();
        ChooseLoading();
        // The part has no cue at its start because the tap that begins it has already sounded one.
        show.mainTable.push_back({Common, {}, {{SE_GA_1004_arrival_gate, GachaConfig::ArrivalGateSEDelay}}});
        ChooseEnding(ChooseGates(vibrations));
        ChooseCutIn(vibrations);
        return std::move(show);
    }

private:
    // A table that is missing and one that cannot be drawn from end the same way, with the table's
    // name before the reason.
    Row DrawRow(const std::string& name) const {
        const auto table = tables.find(name);
        auto row =
            table == tables.end() ? std::unexpected("it is missing") : table->second.ProductionLottery(draw, random);
        if (!row) throw Malformed{fmt::format("{}: {}", name, row.error())};
        return {name, std::move(*row)};
    }

    // How often the scenario vibrates: the more, the bolder the tables that follow.
    int ChooseScenario() {
        const Row scenario = DrawRow("vive_scenario");
        show.vibratesAtOpening = scenario["step00"] == "1";
        show.vibratesAtTap = scenario["step02"] == "1";
        // Steps of 1, 0 and 1 give 2. The last step is only counted here, while the first two also
        // set flags of the show.
        return scenario.Number("step00") + scenario.Number("step02") + scenario.Number("step06");
    }

    void ChooseLoading() {
        const bool isGold = DrawRow("poem")["color"] == "gold";
        show.loadingTable = {{isGold ? LoadingGoldIn : LoadingNormalIn},
                             {isGold ? LoadingGoldLoop : LoadingNormalLoop}};
    }

    // Gives the film in which the last gate opens; empty when that gate has no colour.
    std::string_view ChooseGates(int vibrations) {
        // A count of 2 takes gate_stepup_tbl3 with vive_taiming_tbl2. A count outside 1 to 3 takes
        // gate_stepup_tbl1 and no timing table.
        const bool isTimed = vibrations >= 1 && vibrations <= 3;
        const Row colors = DrawRow(fmt::format("gate_stepup_tbl{}", isTimed ? vibrations + 1 : 1));
        const Row timing = isTimed ? DrawRow(fmt::format("vive_taiming_tbl{}", vibrations)) : Row();
        // With SU1 "def", SU2 "silver" and SU3 "gold" the list grows by Step1Blue, Step2Silver,
        // Step3Gold and AoriGold, and OpenGold is returned for the ending. A colour without a gate
        // in the list adds nothing.
        for (const Gate& gate : gates) {
            if (colors[gate.column] != gate.color) continue;
            // Without a timing table the row is empty, and asking it for a column would throw;
            // `isTimed` has to be tested first.
            show.mainTable.push_back({gate.movie, {gate.cue}, {}, isTimed && timing[gate.column] == "1"});
            if (gate.strain.empty()) continue;
            show.mainTable.push_back({gate.strain, {SE_GA_1008_gate_open}});
            return gate.opening;
        }
        return {};
    }

    // The reverse film takes the place of the opening and brings the sound of the gate with it,
    // delayed. With neither, the show ends on the last film that ChooseGates added.
    void ChooseEnding(std::string_view opening) {
        if (DrawRow("reverse_tbl1")["reverse"] == "1")
            show.mainTable.push_back(
                {Reverse, {SE_GA_1012_reverse}, {{SE_GA_1008_gate_open, GachaConfig::ReverseAfterGateOpenDelay}}});
        else if (!opening.empty())
            show.mainTable.push_back({opening});
    }

    void ChooseCutIn(int vibrations) {
        // This must be a copy: the drawn row is a temporary and is gone after this statement.
        // Texts other than the four below leave the show without a cut-in.
        const std::string tap = DrawRow(vibrations < 1 ? "tap_tbl1" : "tap_tbl2")["tap"];
        if (tap == "gekiatu" || tap == "gekiatu2")
            show.cutIn = {Gekiatu, {SE_GA_1011_cutin_gekiatu}, {}, true, GachaConfig::GekiatuCutinDelay};
        else if (tap == "hikari" || tap == "hikari_and_uru")
            show.cutIn = {CutInHikari, {SE_GA_1010_cutin_nomal}, {}, false, GachaConfig::CharaCutinDelay};
    }

    const DrawSummary& draw;
    const SortTables& tables;
    const RandomBelow& random;
    ProductionTable show;
};

} // namespace

DrawSummary SummarizeDraw(const std::vector<DrawnCharacter>& draw) {
    using enum DrawSummary::Type;
    // With `>=`, rarities 5, 3, 5 choose the third character. A clan character is compared by its
    // own rarity but stored as 6, which a later 5 cannot reach. An empty draw keeps the defaults,
    // whose key is "def_r3_new".
    DrawSummary best;
    for (const auto& [result, master] : draw)
        if (master->rarity >= best.rarity)
            best = {.type = result->pickup_flag == 1    ? Pickup
                            : result->new_add_flag == 1 ? NewlyAdded
                                                        : Ordinary,
                    .rarity = master->clan_flag == 1 ? DrawSummary::clanRarity : master->rarity,
                    .isFirstOwned = result->new_flag == 1};
    return best;
}

std::expected<ProductionTable, std::string> ChoosePresentation(const DrawSummary& draw, const SortTables& tables,
                                                               const RandomBelow& random) {
    try {
        // Only Malformed becomes an error value; other exceptions pass through. A half-built show
        // is lost with the chooser.
        return Chooser(draw, tables, random).Choose();
    } catch (const Malformed& malformed) {
        return std::unexpected(malformed.problem);
    }
}

} // namespace orvane
