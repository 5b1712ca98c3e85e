#include "logic/platform/shadow/DrovikObjectDiffer.h"

#include "data/DrovikJson.h"
#include "data/ProtoOutput.h"

namespace lumaro::logic {

bool DrovikObjectDiffer::TestBinaries(
    const DrovikItem& first, const DrovikItem& second, const Bytes* cachedFirstBinary, const Bytes* cachedSecondBinary,
    const DifferenceCallback& customErrorCallback) const {
  const Bytes firstBytes = cachedFirstBinary ? *cachedFirstBinary : ToBytes(first);
  const Bytes secondBytes = cachedSecondBinary ? *cachedSecondBinary : ToBytes(second);
  if (firstBytes == secondBytes) return true;
  const DifferenceCallback& report = customErrorCallback ? customErrorCallback : ErrorCallback;
  if (!report) return false;

  const std::string a = DrovikJson::Serialize(first);
  const std::string b = DrovikJson::Serialize(second);
  if (a == b) {
    report("", "");
    return false;
  }
  const std::size_t shorter = std::min(a.size(), b.size());
  std::size_t equalAtStart = 0;
  while (equalAtStart < shorter && a[equalAtStart] == b[equalAtStart]) ++equalAtStart;
  std::size_t equalAtEnd = 0;
  while (equalAtEnd < shorter - equalAtStart && a[a.size() - 1 - equalAtEnd] == b[b.size() - 1 - equalAtEnd])
    ++equalAtEnd;
  report(GenerateDifference(a, equalAtStart, equalAtEnd), GenerateDifference(b, equalAtStart, equalAtEnd));
  return false;
}

std::optional<std::string> DrovikObjectDiffer::FindDifferenceBetween(
    const DrovikItem& first, const DrovikItem& second) const {
  std::optional<std::string> description;
  TestBinaries(first, second, nullptr, nullptr, [&](const std::string& a, const std::string& b) {
    description = Concat("Found differences:\nFirst json part: ", a, "\nSecond json part: ", b);
  });
  return description;
}

// Takes the text from the mark before the difference to the mark after it.
std::string DrovikObjectDiffer::GenerateDifference(
    std::string_view json, std::size_t equalAtStart, std::size_t equalAtEnd) const {
  constexpr std::string_view kMarks = ",[]{}";
  std::size_t before = json.find_last_of(kMarks, equalAtStart), begin = before == json.npos ? 0 : before + 1;
  std::size_t end = std::min(json.find_first_of(kMarks, json.size() - equalAtEnd), json.size());
  std::size_t length = std::min(end > begin ? end - begin : 0, std::size_t(JsonMaxDiffLength));
  std::size_t lead = std::min(begin, std::size_t(JsonPrintPreLength));
  std::string marked = CustomFailureFormat;
  if (const std::size_t place = marked.find("{0}"); place != marked.npos)
    marked.replace(place, 3, json.substr(begin, length));
  return Concat(json.substr(begin - lead, lead), marked, json.substr(begin + length, std::size_t(JsonPrintPostLength)));
}

}  // namespace lumaro::logic
