#include "game/componentlibrary/fields/FieldLabelDebugHandler.h"

#include <unicode/uchar.h>

#include "core/text/Utf16.h"
#include "game/text/DebugTexts.h"

namespace lumaro {

void FieldLabelDebugHandler::SetColourUnlocalisedFields(bool value) {
  colourUnlocalisedFields = value;
  SignalChange();
}

void FieldLabelDebugHandler::SetColourLocalisedFields(bool value) {
  colourLocalisedFields = value;
  SignalChange();
}

void FieldLabelDebugHandler::SetOverrideType(TextOverrideType value) {
  overrideType = value;
  SignalChange();
}

std::string FieldLabelDebugHandler::GetDebugOverriddenText(
    const std::string& text, const std::string& localisedKey) const {
  switch (overrideType) {
    case TextOverrideType::MaxTextDynamic: return DebugTexts::MaxTextDynamic(text);
    case TextOverrideType::MaxTextFixed: return DebugTexts::MaxTextFixed(text);
    case TextOverrideType::ShowLocalisationId: return DebugTexts::KeyOrText(localisedKey, text);
    case TextOverrideType::None: break;
  }
  return text;
}

static bool HasLetterOrDigit(std::string_view text) {
  return std::ranges::any_of(
      ToUtf16(text), [](char16_t unit) { return U_GET_GC_MASK(unit) & (U_GC_L_MASK | U_GC_N_MASK); });
}

bool FieldLabelDebugHandler::ContainsLocalisableText(std::string_view text) {
  while (true) {
    const std::size_t open = text.find('[');
    const std::size_t close = text.find(']', open);
    if (close == text.npos) return HasLetterOrDigit(text);
    if (HasLetterOrDigit(text.substr(0, open)) || text.find('[', open + 1) < close) return true;
    text.remove_prefix(close + 1);
  }
}

}  // namespace lumaro
