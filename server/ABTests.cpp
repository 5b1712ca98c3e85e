#include "ABTests.h"

#include "Players.h"
#include "core/text/StringUtils.h"
#include "data/ChecksumCalculator.h"

namespace lumaro::server {

using cms::model::ABTest;
using cms::model::ABTestDiff;
using cms::model::ABTestState;
using cms::model::ABTestTarget;
using cms::model::ABTestVariant;

static bool Takes(const ABTest& test, const Player& player) {
  if (test.state != ABTestState::ABTestRunning) return false;
  const bool isNew = player.profile.empty();
  return test.targetType == ABTestTarget::ABTestAllUsers || (test.targetType == ABTestTarget::ABTestNewUsers && isNew);
}

// Returns a number from 0 to 99, which is independent for each test.
static std::uint32_t LotOf(const ABTest& test, const Player& player) {
  const std::string key = Concat(test.id, "/", player.clide);
  const std::string checksum = ChecksumCalculator::Calc(Bytes(key.begin(), key.end()));
  return std::stoul(checksum.substr(0, 8), nullptr, /*base=*/16) % 100;
}

void PlaceInTests(const remoteconfig::RemoteConfig& tests, Player& player) {
  for (const ABTest& test : tests.abTests) {
    if (!Takes(test, player) || player.allocations.contains(test.id)) continue;
    const std::uint32_t lot = LotOf(test, player);
    std::uint32_t percentSoFar = 0;
    for (const ABTestVariant& variant : test.variants) {
      percentSoFar += variant.percent;
      if (lot >= percentSoFar) continue;
      player.allocations[test.id] = variant.id;
      break;
    }
  }
}

ContentVariants ContentVariantsOf(const remoteconfig::RemoteConfig& tests, const Player& player) {
  ContentVariants found;
  for (const auto& [testId, variantId] : player.allocations) {
    const ABTest* test = tests.GetAbTestById(testId);
    if (!test || test->state != ABTestState::ABTestRunning) continue;
    for (const ABTestVariant& variant : test->variants)
      if (variant.id == variantId && !variant.diffs.empty()) found[Concat(testId, "=", variantId)] = &variant;
  }
  return found;
}

static sharedlang::LangStrings* TextOf(const ABTestDiff& diff, sharedlang::LangConfig& texts) {
  const std::vector<std::string> path = SplitBy('/', diff.fieldPath);
  if (diff.schemaScope != "LangConfig" || path.size() != 3 || path[0] != "translations") return nullptr;
  sharedlang::Translation* row = texts.GetTranslationById(path[1]);
  if (!row) return nullptr;
  for (sharedlang::LangStrings& text : row->translations)
    if (text.key == path[2]) return &text;
  return nullptr;
}

void ApplyDiffs(const ABTestVariant& variant, sharedlang::LangConfig& texts) {
  for (const ABTestDiff& diff : variant.diffs) {
    sharedlang::LangStrings* text = TextOf(diff, texts);
    if (!text) throw Error(Concat("The variant '", variant.id, "' changes no text of LangConfig: ", diff.fieldPath));
    text->value = diff.value;
  }
}

}  // namespace lumaro::server
