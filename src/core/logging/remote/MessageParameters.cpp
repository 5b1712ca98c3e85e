#include "core/logging/remote/MessageParameters.h"

namespace core {

namespace {

bool IsBlank(char letter) { return letter == ' ' || (letter >= '\t' && letter <= '\r'); }
bool StandsInWord(char letter) {
  return (letter >= 'a' && letter <= 'z') || (letter >= 'A' && letter <= 'Z') || (letter >= '0' && letter <= '9') ||
         letter == '_' || static_cast<unsigned char>(letter) >= 0x80;
}

// Returns the position of the matching closing bracket. Returns `opener` itself if there is no bracket, or no end.
std::size_t EndOfStructure(std::string_view text, std::size_t opener) {
  constexpr std::string_view openers = "{[(", closers = "}])";
  std::size_t kind = openers.find(text[opener]);
  if (kind == openers.npos) return opener;
  int depth = 0;
  for (std::size_t i = opener; i < text.size(); ++i) {
    if (text[i] == openers[kind]) ++depth;
    else if (text[i] == closers[kind] && --depth == 0) return i;
  }
  return opener;
}

struct Range {
  std::size_t begin, end;
};

// Reads the next word. Spaces inside brackets belong to the word.
Range ReadStructureOrWord(std::string_view text, std::size_t begin) {
  while (begin < text.size() && IsBlank(text[begin])) ++begin;
  std::size_t end = begin;
  while (end < text.size() && !IsBlank(text[end])) end = EndOfStructure(text, end) + 1;
  return {begin, end};
}

std::string_view LastWord(std::string_view text) {
  while (!text.empty() && !StandsInWord(text.back())) text.remove_suffix(1);
  std::size_t begin = text.size();
  while (begin > 0 && StandsInWord(text[begin - 1])) --begin;
  return text.substr(begin);
}

}  // namespace

void ExtractExtraParameters(LogFields& fields, std::string_view message) {
  for (std::size_t start = 0; start < message.size();) {
    std::size_t sign = message.find_first_of("{=", start);
    if (sign == message.npos) return;
    bool isStructure = message[sign] == '{';  // a structure without a name is not a field
    auto [begin, end] = ReadStructureOrWord(message, isStructure ? sign : sign + 1);
    std::string_view key = isStructure ? "" : LastWord(message.substr(start, sign - start));
    if (begin != end && !key.empty()) fields.TryAdd(std::string(key), std::string(message.substr(begin, end - begin)));
    start = end + 1;
  }
}

}  // namespace core
