/*
 * Builds the contents of an overlay panel from widget templates. The adding methods create a
 * widget under the parent and pass it through Add, which injects it and, in a line, gives it an
 * equal share of the width. Group and Line return another PanelRows with the new area as its
 * parent, so the same calls fill nested areas. The free functions read numbers and fill or search
 * dropdowns.
 */
#include "game/devtools/qa/overlay/PanelRows.h"

#include "core/text/ParseNumber.h"
#include "core/text/StringExtensions.h"
#include "engine/ui/LayoutElement.h"
#include "engine/ui/LinearLayoutGroup.h"
#include "game/ui/Widgets.h"
#include "game/ui/widgets/Face.h"
#include "game/ui/widgets/Words.h"

namespace lumaro {

SceneObject* PanelRows::Add(SceneObject* row) {
  if (isLine) {
    LayoutElement* share = row->GetComponent<LayoutElement>();
    if (!share) share = row->AddComponent<LayoutElement>();
    // With no minimum or preferred width and equal weights, the free width is split evenly,
    // however long the texts are: three widgets get a third each.
    share->minWidth = share->preferredWidth = 0;
    share->flexibleWidth = 1;
  }
  injector->Inject(*row);
  return row;
}

Label* PanelRows::Heading(std::string_view text) {
  return Add(Widgets::Add("HeadText", parent, text))->GetComponent<Label>();
}

Label* PanelRows::Text(std::string_view text) {
  Label* label = Widgets::Add("BodyText", parent, text)->GetComponent<Label>();
  label->plain = true;
  Add(label->Owner().get());
  return label;
}

// The texts are small and can have two lines, because a panel has many narrow buttons.
UIButton* PanelRows::Button(std::string_view text, Callback<> onTap) {
  SceneObject* button = Widgets::Add("PaperButton", parent, text);
  button->SetName(std::string(text));
  button->GetComponent<HorizontalLayoutGroup>()->SetBorder({.left = 16, .right = 16});
  // Includes inactive texts, so that one shown later has the same look.
  for (Words* words : button->GetComponentsInChildren<Words>(/*includeInactive=*/true)) {
    words->Set(TextRole::Small, Ink::Chalk);
    auto* label = words->GetComponent<Label>();
    label->SetWraps(true);
    label->SetAlignment(TextAlignment::Center);
  }
  Add(button);
  auto* made = button->GetComponent<UIButton>();
  made->AddListener(onTap);
  return made;
}

std::vector<Ref<UIButton>> PanelRows::Buttons(const std::vector<NamedAction>& actions) {
  static constexpr std::size_t kMostInLine = 4;
  // Rounds up twice, so that the rows come out even: 5 actions need (5 + 3) / 4 = 2 lines of (5 +
  // 1) / 2 = 3, which gives 3 and 2 buttons instead of 4 and 1.
  const std::size_t lines = (actions.size() + kMostInLine - 1) / kMostInLine;
  // Is 0 for an empty list. The loop doesn't run then, so the remainder below never divides by 0.
  const std::size_t inLine = lines ? (actions.size() + lines - 1) / lines : 0;
  std::optional<PanelRows> line;
  std::vector<Ref<UIButton>> buttons;
  for (const NamedAction& action : actions) {
    // Holds for the first button too (0 % inLine is 0), so line is set before its first use.
    if (buttons.size() % inLine == 0) line = Line();
    buttons.emplace_back(line->Button(action.text, action.onTap));
  }
  return buttons;
}

InputField* PanelRows::Field(std::string_view hint, std::string_view text) {
  SceneObject* field = Widgets::Add("Field", parent, hint);
  field->SetName(std::string(hint));
  auto* input = Add(field)->GetComponent<InputField>();
  input->SetText(text);
  return input;
}

Dropdown* PanelRows::Choice() { return Add(Widgets::Add("Choice", parent))->GetComponent<Dropdown>(); }

Slider* PanelRows::Range(float minimum, float maximum, float value) {
  auto* slider = Add(Widgets::Add("Slider", parent))->GetComponent<Slider>();
  slider->SetRange(minimum, maximum);
  slider->SetValue(value);
  return slider;
}

SceneObject* PanelRows::Widget(std::string_view name) { return Add(Widgets::Add(name, parent)); }

SceneObject* PanelRows::Copy(const Ref<SceneObject>& original) {
  SceneObject* copy = Instantiate(*original, parent);
  // The original can be an inactive template, whose copy would start inactive too.
  copy->SetActive(true);
  return Add(copy);
}

PanelRows PanelRows::Group() { return {*injector, Add(Widgets::Add("Column", parent))->Transform()}; }

PanelRows PanelRows::Line() {
  PanelRows line(*injector, Add(Widgets::Add("Line", parent))->Transform());
  // Set after the Line widget was added, so that widget follows the rule of this PanelRows. The
  // shared widths apply to what is added to the returned one.
  line.isLine = true;
  return line;
}

std::optional<double> ReadDecimal(std::string_view text) {
  const std::optional<double> number = ParseNumber<double>(text);
  return number && std::isfinite(*number) ? number : std::nullopt;
}

void ShowOptions(Dropdown& choice, std::vector<std::string> options) {
  choice.Hide();
  choice.options = std::move(options);
  choice.SetValue(0);
  // The index can be 0 before and after, with another text behind it, so the shown text is
  // refreshed explicitly.
  choice.RefreshShownValue();
}

// Keeps the present selection if the text is empty or matches no option.
void ChooseFirstMatch(Dropdown& choice, std::string_view text) {
  if (text.empty()) return;
  for (std::size_t i = 0; i < choice.options.size(); ++i)
    if (Contains(choice.options[i], text, StringComparison::IgnoreCase)) return choice.SetValue(static_cast<int>(i));
}

}  // namespace lumaro
