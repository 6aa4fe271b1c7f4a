/*
 * Builds a small table of entries, each tied to a visible line, and reorders both when a button is
 * tapped. The single-key buttons store their sort in `sortByKey`, which the direction button runs
 * again after flipping `isAscending`. The buttons for several keys call `Sort` directly and leave
 * `sortByKey` alone, so the direction button then returns to the last single key.
 */
#include "engine/scene/ElementType.h"
#include "engine/ui/Text.h"
#include "game/screens/debug/OnTap.h"
#include "game/ui/Button.h"
#include "game/ui/DataSort.h"

namespace orvane {

namespace {

struct TestSort {
    int id = 0;
    int attack = 0;
    float speed = 0;
    std::string hp;
    Handle<Node> line;
};

// Nine lines whose order shows what `DataSort` does, by one key in either direction or by several.
class SortTest : public Component {
    void OnCreate() override {
        MakeTestSort();
        BindKey("ID", &TestSort::id);
        BindKey("ATTACK", &TestSort::attack);
        BindKey("SPEED", &TestSort::speed);
        BindKey("HP", &TestSort::hp);
        // Lets "Updown" work before a key was chosen. The direction is read when the sort runs,
        // not when it is stored.
        sortByKey = [this] { Sort(DataSort::By(&TestSort::id, isAscending)); };
        OnTap(*this, "Updown", [this] {
            isAscending = !isAscending;
            Part<Button>(GetNode(), "Updown")->SetLabelText(isAscending ? "ASC" : "DESC");
            sortByKey();
        });

        const auto up = [](auto field) { return DataSort::Ascending(field); };
        const auto down = [](auto field) { return DataSort::Descending(field); };
        using T = TestSort;
        // With the first key ranking highest, the ids come out as 8 2 4 6 5 1 7 9 3.
        OnTap(*this, "MultiATTACK", [=, this] { Sort(up(&T::attack), down(&T::speed), up(&T::hp), down(&T::id)); });
        OnTap(*this, "MultiSPEED", [=, this] { Sort(up(&T::speed), down(&T::hp), up(&T::attack), up(&T::id)); });
        OnTap(*this, "MultiHP", [=, this] { Sort(up(&T::hp), down(&T::speed), up(&T::attack), down(&T::id)); });
    }

    void MakeTestSort() {
        for (int id = 1; id <= 9; ++id) {
            Node& line = Part<Node>(GetNode(), "Line")->Copy(*Part<Node>(GetNode(), "Lines"));
            line.SetName(fmt::format("ID{}_ATK{}_SPD{}_HP{}", id, id % 2, id % 3, id % 4));
            line.GetOrAdd<Text>().SetText(line.Name());
            line.SetActive(true);
            // The three remainders repeat together only after 12 ids, so no two of the nine lines
            // agree in all of them.
            sortList.push_back({id, id % 2, float(id % 3), fmt::format("{}体力", id % 4), line});
        }
    }

    void BindKey(const char* button, auto field) {
        OnTap(*this, button, [this, field] {
            sortByKey = [this, field] { Sort(DataSort::By(field, isAscending)); };
            sortByKey();
        });
    }

    void Sort(const auto&... keys) {
        DataSort::Sort(sortList, keys...);
        // Every line is moved, in sorted order, so the earlier arrangement does not matter and the
        // last entry ends up frontmost.
        for (const TestSort& entry : sortList) entry.line->MoveToFront();
    }

    std::vector<TestSort> sortList;
    std::function<void()> sortByKey; // The single key that was chosen last.
    bool isAscending = true;
};

const auto sortTestElement = ElementType::Behaviour<SortTest>("SortTest");

} // namespace

} // namespace orvane
