#pragma once
#include "core/injection/DiInjector.h"
#include "engine/ui/Dropdown.h"
#include "engine/ui/InputField.h"
#include "engine/ui/Label.h"
#include "engine/ui/Slider.h"
#include "game/ui/buttons/UIButton.h"

namespace lumaro {

// Adds the rows of a tester's panel below each other. They are made of the theme's widgets.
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
  Label* Text(std::string_view text = {});  // ids, names and numbers of any length, shown as they are
  UIButton* Button(std::string_view text, Callback<> onTap);
  std::vector<Ref<UIButton>> Buttons(const std::vector<NamedAction>& actions);  // side by side, a few in a line
  InputField* Field(std::string_view hint, std::string_view text = {});
  Dropdown* Choice();
  Slider* Range(float minimum, float maximum, float value);
  SceneObject* Widget(std::string_view name);           // any other widget of the theme
  SceneObject* Copy(const Ref<SceneObject>& original);  // of a template
  PanelRows Group();                                    // rows of their own, which can be hidden together
  PanelRows Line();                                     // what is added to it stands side by side

  SceneObject* Area() const { return parent->Owner().get(); }

 private:
  SceneObject* Add(SceneObject* row);

  DiInjector* injector;
  Ref<Transform> parent;
  bool isLine = false;
};

// What testers type. None for a text that is no such number, or one that does not fit.
std::optional<int> ReadInt(std::string_view text);
std::optional<std::uint32_t> ReadId(std::string_view text);
std::optional<double> ReadDecimal(std::string_view text);  // never NaN or infinite

// The choice shows these options, the first of them chosen.
void ShowOptions(Dropdown& choice, std::vector<std::string> options);
// Chooses the first option that contains the text, whatever the case of its letters.
void ChooseFirstMatch(Dropdown& choice, std::string_view text);

}  // namespace lumaro
