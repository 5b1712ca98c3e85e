#pragma once
#include "game/componentlibrary/fields/FieldViewers.h"

namespace lumaro {

// Debug settings that show which texts of bound labels are not translated.
class FieldLabelDebugHandler {
 public:
  enum class TextOverrideType { None, MaxTextDynamic, MaxTextFixed, ShowLocalisationId };
  static constexpr Color UnlocalisedColour{1, 0, 1, 1}, LocalisedColour{0, 1, 0, 1};

  // Changing a setting redraws the registered labels.
  bool ColourUnlocalisedFields() const { return colourUnlocalisedFields; }
  void SetColourUnlocalisedFields(bool value);
  bool ColourLocalisedFields() const { return colourLocalisedFields; }
  void SetColourLocalisedFields(bool value);
  TextOverrideType OverrideType() const { return overrideType; }
  void SetOverrideType(TextOverrideType value);
  void SignalChange() { sigDebugOverrideChanged.Dispatch(); }

  void RegisterFieldLabel(FieldLabel& label) {
    sigDebugOverrideChanged.Add(&label, &FieldLabel::OnDebugOverrideChanged);
  }
  void UnregisterFieldLabel(FieldLabel& label) {
    sigDebugOverrideChanged.Remove(&label, &FieldLabel::OnDebugOverrideChanged);
  }

  std::string GetDebugOverriddenText(const std::string& text, const std::string& localisedKey) const;
  // True when there are letters or digits outside the placeholders.
  static bool ContainsLocalisableText(std::string_view text);

 private:
  Signal<> sigDebugOverrideChanged;
  bool colourUnlocalisedFields = false, colourLocalisedFields = false;
  TextOverrideType overrideType = TextOverrideType::None;
};

}  // namespace lumaro
