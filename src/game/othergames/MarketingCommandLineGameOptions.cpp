/*
 * Splits a text at its commas into a creator and a skin, without the blanks around them, and
 * formats both for output. Anything after a second comma is dropped.
 */
#include "game/othergames/MarketingCommandLineGameOptions.h"

namespace lumaro {

static std::string Trimmed(std::string_view text) {
  constexpr std::string_view kBlanks = " \t\r\n";
  const std::size_t first = text.find_first_not_of(kBlanks);
  return first == text.npos ? "" : std::string(text.substr(first, text.find_last_not_of(kBlanks) + 1 - first));
}

MarketingCommandLineGameOptions MarketingCommandLineGameOptions::CreateFromString(std::string_view optionsString) {
  MarketingCommandLineGameOptions options;
  if (optionsString.empty()) return options;
  const std::size_t comma = optionsString.find(',');
  // Without a comma, the count is npos and substr takes the whole text.
  options.TrackCreatorOverrideName = Trimmed(optionsString.substr(0, comma));
  // The skin stays unset here, while "a," sets it to an empty string.
  if (comma == optionsString.npos) return options;
  const std::string_view rest = optionsString.substr(comma + 1);
  options.TrackSkinIDLabelOverride = Trimmed(rest.substr(0, rest.find(',')));
  return options;
}

std::string MarketingCommandLineGameOptions::ToString() const {
  return Concat("[MarketingCommandLineGameOptions TrackCreatorOverrideName:", TrackCreatorOverrideName.value_or(""),
                " TrackSkinIDLabelOverride:", TrackSkinIDLabelOverride.value_or(""), "]");
}

}  // namespace lumaro
