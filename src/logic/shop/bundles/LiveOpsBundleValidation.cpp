#include "logic/shop/bundles/LiveOpsBundleValidation.h"

#include "logic/campaign/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/rewards/RewardSummary.h"
#include "logic/utilities/VexorLang.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/promos.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/imagestreaming.h"

namespace lumaro::logic {

static constexpr int kMaxDimension = 1024;  // in pixels

static bool IsAbsoluteUrl(std::string_view url) {
  static constexpr std::string_view kAllowed = "-._~:/?#[]@!$&'()*+,;=%";
  std::size_t scheme = url.find("://");
  return scheme != std::string_view::npos && scheme > 0 && scheme + 3 < url.size() &&
         std::all_of(url.begin(), url.end(), [](char c) {
           return std::isalnum(static_cast<unsigned char>(c)) || kAllowed.find(c) != std::string_view::npos;
         });
}

std::string LiveOpsBundleValidation::GetStreamableImageError(const imagestreaming::StreamableImage* image) {
  if (!image) return "is NULL";
  if (image->url.empty()) return " has a null or empty url";
  if (!IsAbsoluteUrl(image->url)) return " has a malformed URL: " + image->url;
  if (image->width < 1) return Concat(" has width ", image->width, " that is less than or equal to zero.");
  if (image->height < 1) return Concat(" has height ", image->height, " that is less than or equal to zero.");
  if (image->width > kMaxDimension)
    return Concat(" has width ", image->width, " which is bigger than max allowed (", kMaxDimension, ")");
  if (image->height > kMaxDimension)
    return Concat(" has height ", image->height, " which is bigger than max allowed (", kMaxDimension, ")");
  return "";
}

namespace {

// Checks bundles and collects their errors. Each error starts with the bundle's title.
class BundleTester {
 public:
  BundleTester(const GameConfig& gameConfig, const BeatmapUsageData& songs, const LiveOpsBundleConfig& bundleConfig,
               DateTime now)
      : gameConfig(gameConfig), songs(songs), bundleConfig(bundleConfig), now(now) {}

  void Test(const BaseLiveOpsBundleTemplate& bundle) {
    using namespace liveopsbundleconfig;
    title = Concat("LiveOpsBundle id:", bundle.id, " (", bundle.idLabel, ")");
    if (const auto* curated = As<const CuratedLiveOpsBundleTemplate>(&bundle)) TestCuratedLiveOpsBundle(*curated);
    else if (const auto* cards = As<const CardsLiveOpsBundleTemplate>(&bundle)) TestCardsLiveOpsBundle(*cards);
    else if (const auto* dynamic = As<const DynamicGachaLiveOpsBundleTemplate>(&bundle))
      TestDynamicGachaLiveOpsBundle(*dynamic);
    else if (As<const WishlistLiveOpsBundleTemplate>(&bundle))
      Fail(" is WishlistLiveOpsBundleTemplate which is not supported.");
    else if (!As<const GenericLiveOpsBundleTemplate>(&bundle))
      result.AddFail(kFatal, "BaseLiveOpsBundleTemplate not allowed.");
  }

  LiveOpsValidationResult result{"LiveOpsBundleTester"};

 private:
  static constexpr auto kFatal = LiveOpsValidationResult::ResultType::FailFatal;

  void Fail(const auto&... text) { result.AddFail(kFatal, Concat(title, text...)); }

  void TestImage(const imagestreaming::StreamableImage* image, const char* name) {
    if (std::string error = LiveOpsBundleValidation::GetStreamableImageError(image); !error.empty()) Fail(name, error);
  }

  void TestOpeningVisual(const config::BoxOpeningVisual* visual) {
    if (!visual) return Fail(" has NULL openingVisual");
    if (!visual->asset()) return Fail(" openingVisual has NULL asset");
    if (!visual->Decal) return Fail(" openingVisual has NULL Decal");
    const auto* decal = As<const config::StreamableImageImageAsset>(visual->Decal.get());
    if (!decal) return Fail(" openingVisual Decal is not a StreamableImageImageAsset");
    TestImage(decal->StreamableImage.get(), " openingVisual Decal StreamableImage ");
  }

  void TestBaseLiveOpsBundleTemplate(const BaseLiveOpsBundleTemplate& bundle) {
    TestOpeningVisual(bundle.openingVisual.get());
    const bool isDynamic = As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(&bundle);
    if (!isDynamic && !bundle.pricePoint()) Fail(" has NULL pricePoint");
    if (isDynamic && bundle.pricePoint())
      Fail(" has a pricePoint. The price point should only be specified in the data sets");
    const LiveOpsBundleUtils::Slot slot = LiveOpsBundleUtils::GetSlot(bundle, bundleConfig, now);
    if (slot.End <= slot.Start) Fail(" endTime is not after startTime");

    const int length = StringExtensions::GetLengthWithoutFormatting(bundle.title);
    const int most = gameConfig.LiveOpsBundleSettings ? gameConfig.LiveOpsBundleSettings->maxTitleLength : 0;
    if (bundle.title.empty()) Fail(" title is empty");
    if (most > 0 && length > most)
      Fail(" title (", bundle.title, " length is ", length, " which is larger than the maximum allowed ", most);
    TestImage(bundle.shopImage.get(), " shopImage ");
    TestImage(bundle.shopPreviewImage.get(), " shopPreviewImage ");
  }

  RewardSummary GenerateRewardSummary(const List<config::BaseRewardTemplate>& rewards) {
    RewardSummary summary = RewardSummary::Create(rewards, gameConfig, songs);
    for (const std::string& fault : summary.Faults) Fail(" ", fault);
    return summary;
  }

  // Besides songs or cards, a bundle may contain one amount of gems and one pass. `of` is the name of a data set, or a
  // space.
  void TestExtras(const RewardSummary& summary, const std::string& of, bool isCardsBundle) {
    if (summary.NumHardCurrency > 1) Fail(of, "has more than 1 Hard Currency Rewards");
    if (summary.NumHardGatePasses > 1) Fail(of, "has more than 1 Hard gate Rewards");
    if (isCardsBundle && summary.NumCards < 1) Fail(of, "has NO card rewards in it");
    if (!isCardsBundle && summary.NumCards > 0) Fail(of, "has card rewards in it and it shouldn't");
    if (summary.NumBoxes + summary.NumCosmetics + summary.NumOthers > 0)
      Fail(of, "has other rewards to Beatmaps/Cards/Hard Currency/Hard gate");
  }

  void TestCuratedLiveOpsBundle(const liveopsbundleconfig::CuratedLiveOpsBundleTemplate& bundle) {
    TestBaseLiveOpsBundleTemplate(bundle);
    const RewardSummary summary = GenerateRewardSummary(bundle.rewards);
    if (summary.NumSongs < 1) Fail(" has NO Beatmap rewards");
    TestExtras(summary, " ", /*isCardsBundle=*/false);
  }

  void TestCardsLiveOpsBundle(const liveopsbundleconfig::CardsLiveOpsBundleTemplate& bundle) {
    TestBaseLiveOpsBundleTemplate(bundle);
    const RewardSummary summary = GenerateRewardSummary(bundle.rewards);
    if (summary.NumSongs > 0) Fail(" has beatmap rewards in and shouldn't");
    TestExtras(summary, " ", /*isCardsBundle=*/true);
  }

  void TestDynamicGachaLiveOpsBundle(const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate& bundle) {
    TestBaseLiveOpsBundleTemplate(bundle);
    const config::GachaBoxTemplate* box = bundle.gachaBoxTemplate();
    if (!box) Fail(" has NO GachaBoxTemplate reward");
    if (BoxTests::TestIsCardBox(box)) Fail(" GachaBoxTemplate gives Cards which is not supported");
    if (BoxTests::TestIsWishlistBox(box)) Fail(" GachaBoxTemplate gives wishlist songs which is not supported");
    if (!bundle.dataSets()) return Fail(" has NO datasets reference");
    const auto& dataSets = bundle.dataSets()->dataSets;
    if (dataSets.empty()) return Fail(" has ZERO length dataset entry");
    for (std::size_t index = 0; index < dataSets.size(); ++index) TestDataSet(dataSets[index], index);
  }

  void TestDataSet(const config::LiveOpsDynamicGachaBundleDataSet& dataSet, std::size_t index) {
    const std::string of = Concat(" dataset ", index);
    if (dataSet.boxesToGive < 1) Fail(of, "has NO boxes to give");
    if (dataSet.remainingSongsInBox < dataSet.boxesToGive) Fail(of, "has MORE boxes to give than remainingSongsInBox");
    if (!dataSet.price()) Fail(" dataset", index, " has NO price point");
    const RewardSummary summary = GenerateRewardSummary(dataSet.additionalRewards);
    if (summary.NumSongs > 0) Fail(of, "has Beatmap rewards");
    TestExtras(summary, of, /*isCardsBundle=*/false);
  }

  const GameConfig& gameConfig;
  const BeatmapUsageData& songs;
  const LiveOpsBundleConfig& bundleConfig;
  DateTime now;
  std::string title;
};

}  // namespace

LiveOpsValidationResult LiveOpsBundleValidation::ValidateLiveOpsBundle(
    const BaseLiveOpsBundleTemplate& bundle, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame,
    const LiveOpsBundleConfig& bundleConfig, DateTime now) {
  BundleTester tester(gameConfig, allBeatmapsInGame, bundleConfig, now);
  tester.Test(bundle);
  return tester.result;
}

LiveOpsValidationResult LiveOpsBundleValidation::ValidateLiveOpsBundles(
    const Table<BaseLiveOpsBundleTemplate>& bundles, const GameConfig& gameConfig,
    const BeatmapUsageData& allBeatmapsInGame, const LiveOpsBundleConfig& bundleConfig, DateTime now) {
  BundleTester tester(gameConfig, allBeatmapsInGame, bundleConfig, now);
  for (const BaseLiveOpsBundleTemplate& bundle : bundles) tester.Test(bundle);
  return tester.result;
}

}  // namespace lumaro::logic
