#include "logic/platform/shadow/DrovikObjectDiffer.h"

#include "data/DrovikJson.h"
#include "data/ProtoOutput.h"

namespace lumaro::logic {

std::optional<DrovikObjectDiffer::Difference> DrovikObjectDiffer::FindDifferenceBetween(
    const DrovikItem& first, const DrovikItem& second) const {
  if (ToBytes(first) == ToBytes(second)) return {};
  std::string a = DrovikJson::Serialize(first), b = DrovikJson::Serialize(second);
  if (a == b) return Difference{};
  std::size_t shorter = std::min(a.size(), b.size()), start = 0, end = 0;
  while (start < shorter && a[start] == b[start]) ++start;
  while (end < shorter - start && a[a.size() - 1 - end] == b[b.size() - 1 - end]) ++end;
  return Difference{GenerateDifference(a, start, end), GenerateDifference(b, start, end)};
}

// From the mark before the difference to the mark behind it.
std::string DrovikObjectDiffer::GenerateDifference(
    std::string_view json, std::size_t equalAtStart, std::size_t equalAtEnd) const {
  constexpr std::string_view kMarks = ",[]{}";
  std::size_t before = json.find_last_of(kMarks, equalAtStart), begin = before == json.npos ? 0 : before + 1;
  std::size_t end = std::min(json.find_first_of(kMarks, json.size() - equalAtEnd), json.size());
  std::size_t length = std::min(end > begin ? end - begin : 0, std::size_t(JsonMaxDiffLength));
  std::size_t lead = std::min(begin, std::size_t(JsonPrintPreLength));
  return Concat(json.substr(begin - lead, lead), ">>>", json.substr(begin, length), "<<<",
                json.substr(begin + length, std::size_t(JsonPrintPostLength)));
}

}  // namespace lumaro::logic
