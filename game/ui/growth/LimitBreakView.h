#pragma once

#include "engine/scene/Part.h"
#include "engine/ui/Image.h"

namespace orvane {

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
