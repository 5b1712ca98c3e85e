#pragma once
#include "core/injection/DiInjector.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/widgets/UIButton.h"

namespace lumaro {

// Adds rows to a panel of the QA overlay, one below the other. The rows use the game's widget templates.
//   amount = rows.Field("Amount");
//   rows.Buttons({{"Add", {this, &Panel::Add}}, {"Reset", {this, &Panel::Reset}}});
class PanelRows {
 public:
  struct NamedAction {
    std::string text;
    Callback<> onTap;
  };
  PanelRows(DiInjector& injector, const Ref<Transform>& parent) : injector(&injector), parent(parent) {}

  Label* Heading(std::string_view text);
  Label* Text(std::string_view text = {});  // ignores mark-up, and can have any length
  UIButton* Button(std::string_view text, Callback<> onTap);
  // Adds buttons side by side, a few in each row.
  std::vector<Ref<UIButton>> Buttons(const std::vector<NamedAction>& actions);
  InputField* Field(std::string_view hint, std::string_view text = {});
  Dropdown* Choice();
  Slider* Range(float minimum, float maximum, float value);
  SceneObject* Widget(std::string_view name);           // adds any other widget template
  SceneObject* Copy(const Ref<SceneObject>& original);  // adds a copy of a template's object
  PanelRows Group();                                    // returns an area for more rows, which can be hidden together
  PanelRows Line();                                     // returns a row whose content is side by side

  SceneObject* Area() const { return parent->Owner().get(); }

 private:
  SceneObject* Add(SceneObject* row);

  DiInjector* injector;
  Ref<Transform> parent;
  bool isLine = false;
};

std::optional<double> ReadDecimal(std::string_view text);  // like ParseNumber, but never returns NaN or infinity

// Sets the options of the list and selects the first one.
void ShowOptions(Dropdown& choice, std::vector<std::string> options);
// Selects the first option that contains the text, ignoring case.
void ChooseFirstMatch(Dropdown& choice, std::string_view text);

}  // namespace lumaro
