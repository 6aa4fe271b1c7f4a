/*
 * Lets a developer type a damage, choose how it is to look, and see it as the battle would draw
 * it. The two lists and the critical toggle fill one `look`, which "Show" passes to the
 * `DamageManager` together with the typed value. The same value goes to the Bullet Time total,
 * which its own button starts and ends.
 */
#include "engine/base/Parsing.h"
#include "engine/scene/ElementType.h"
#include "engine/scene/Template.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Toggle.h"
#include "game/battle/field/numbers/BulletTotalDamage.h"
#include "game/battle/field/numbers/DamageManager.h"
#include "game/screens/debug/ChoiceList.h"
#include "game/screens/debug/OnTap.h"
#include "game/ui/Button.h"

namespace orvane {
namespace {

// Shows the battle's floating numbers and Bullet Time's total for a typed damage, to check their look.
class DamageChecker : public Component {
    void OnStart() override {
        using enum DamageNum::DamageOption;
        using Comp = DamageNum::ElementComp;
        total = Instantiate("BulletTotalDamage", GetNode()).Get<BulletTotalDamage>();
        Offer("Option", "オプション:", look.option,
              {{"None", None}, {"Heal", Heal}, {"Invincible", Invincible}, {"Miss", Miss}, {"NoEffect", NoEffect}});
        Offer("Comp", "属性相性:", look.comp,
              {{"Normal", Comp::Normal}, {"Resist", Comp::Resist}, {"Weak", Comp::Weak}});
        OnTap(*this, "Show", [this] { ShowDamage(); });
        OnTap(*this, "Total", [this] { SwitchTotal(); });
    }

    // The button of that name opens a list of the choices, and is labelled with the chosen one.
    template <class T>
    void Offer(const std::string& name, std::string caption, T& setting,
               std::initializer_list<std::pair<const char*, T>> choices) {
        const Part<Button> button(GetNode(), name);
        const Part<ChoiceList> list(GetNode(), name + "List");
        // A second tap on the button closes the list without changing the choice.
        OnTap(*this, name, [list] { list.SetActive(!list.GetNode().IsActive()); });
        for (const auto& [word, choice] : choices) {
            // Runs long after `Offer` has returned, so it copies all but `setting`. That one is a
            // reference and must outlive the list's lines; both callers pass a field of `look`.
            const auto choose = [=, &setting] {
                setting = choice;
                button->SetLabelText(caption + word);
                list.SetActive(false);
            };
            list->Add(Markup(word), {this, choose});
        }
        // Choosing the first line sets the value, the label and the mark and hides the list, so
        // the first choice is the default and `choices` must not be empty.
        list->Choose(0);
    }

    // Nothing for a text that is no whole number.
    void ShowDamage() {
        const std::optional<int> damage = ParseNumber<int>(Part<InputField>(GetNode(), "NumValue")->GetText());
        if (!damage) return;
        look.value = *damage;
        look.isCritical = Part<Toggle>(GetNode(), "Critical")->IsOn();
        Part<DamageManager>(GetNode(), "Numbers")->AddDamage(look, {});
        // The total is given each number, whether or not it has been started.
        total->AddNum(*damage);
    }

    void SwitchTotal() {
        isTotalRunning = !isTotalRunning;
        if (isTotalRunning)
            total->StartNum();
        else
            total->NumBreak();
        // The label names what the next tap will do: end the total while it runs, show it
        // otherwise.
        Part<Button>(GetNode(), "Total")->SetLabelText(isTotalRunning ? "トータル終わり" : "トータル表示");
    }

    // Option and affinity stay from one tap to the next; value and critical are read anew each
    // time.
    DamageNum::Look look;
    Handle<BulletTotalDamage> total;
    bool isTotalRunning = false;
};

const auto damageCheckerElement = ElementType::Behaviour<DamageChecker>("DamageChecker");

} // namespace

} // namespace orvane
