#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

#include <cstdint>

namespace orvane {

constexpr int mostLimitBreakMarks = 10; // Whatever the server says.

// Fills a row that has a layout with `total` marks, of which the first `lit` shine.
void ShowLimitBreakMarks(Node& row, std::int64_t lit, int total);

// The celebration of a limit break, until a tap: the picture in a bursting dial, and a mark for each break, of which
// the new ones spin in. Its template is a button that holds a "LimitBreakStage" and the numbers, which the caller
// fills.
class LimitBreakView : public Component {
public:
    // Gives the template's instance. `archive` has the picture.
    static Node& Open(std::string_view templateName, Node& parent, const std::string& archive, int breaksBefore,
                      int breaksNow);

    void OnCreate() override;

    struct Parts {
        Part<Image> picture{"Character"};
        Part<Image> echo{"Character2"};
        Part<Node> marks{"LimitBreakIconPanel"};
    };

private:
    void AddMark(bool isNew);

    Parts parts;
};

} // namespace orvane
