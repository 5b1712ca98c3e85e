#include "logic/bundles/LiveOpsBundleValidation.h"

#include "logic/boxes/GachaBoxTemplateLogicExtensions.h"
#include "logic/rewards/RewardSummary.h"
#include "logic/utilities/VexorLang.h"
#include "model/config/game.h"
#include "model/config/interface.h"
#include "model/config/promos.h"
#include "model/config/rewards.h"
#include "model/config/shop.h"
#include "model/imagestreaming.h"

namespace lumaro::logic {

static constexpr int kMaxDimension = 1024;  // pixels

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
  if (image->url.empty()) return "has a null or empty url";
  if (!IsAbsoluteUrl(image->url)) return "has a malformed URL: " + image->url;
  for (auto [side, length] : {std::pair("width", image->width), std::pair("height", image->height)}) {
    if (length < 1) return Concat("has ", side, " ", length, " that is less than or equal to zero.");
    if (length > kMaxDimension)
      return Concat("has ", side, " ", length, " which is bigger than max allowed (", kMaxDimension, ")");
  }
  return "";
}

namespace {

class Test {
 public:
  Test(const GameConfig& gameConfig, const BeatmapUsageData& songs, std::string title)
      : gameConfig(gameConfig), songs(songs), title(std::move(title)) {}
  void Expect(bool isRight, std::string_view otherwise) {
    if (!isRight) result.AddFail(LiveOpsValidationResult::ResultType::FailFatal, Concat(title, " ", otherwise));
  }
  void ExpectImage(const imagestreaming::StreamableImage* image, const char* what) {
    std::string error = LiveOpsBundleValidation::GetStreamableImageError(image);
    Expect(error.empty(), Concat(what, " ", error));
  }

  void Common(const BaseLiveOpsBundleTemplate& bundle, const LiveOpsBundleConfig& bundles, DateTime now) {
    const config::BoxOpeningVisual* box = bundle.openingVisual.get();
    Expect(box && box->asset(), "has no openingVisual");
    const auto* decal = box ? As<const config::StreamableImageImageAsset>(box->Decal.get()) : nullptr;
    ExpectImage(decal ? decal->StreamableImage.get() : nullptr, "openingVisual Decal");
    bool isDynamic = As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(&bundle);
    Expect(isDynamic != bool(bundle.pricePoint()),
           isDynamic ? "has a pricePoint. The price point should only be specified in the data sets"
                     : "has NULL pricePoint");
    LiveOpsBundleUtils::Slot slot = LiveOpsBundleUtils::GetSlot(bundle, bundles, now);
    Expect(slot.End > slot.Start, "endTime is not after startTime");
    Expect(!bundle.title.empty(), "title is empty");
    int length = StringExtensions::GetLengthWithoutFormatting(bundle.title),
        most = gameConfig.LiveOpsBundleSettings ? gameConfig.LiveOpsBundleSettings->maxTitleLength : 0;
    Expect(most <= 0 || length <= most,
           Concat("title (", bundle.title, ") length is ", length, " which is larger than the maximum allowed ", most));
    ExpectImage(bundle.shopImage.get(), "shopImage");
    ExpectImage(bundle.shopPreviewImage.get(), "shopPreviewImage");
  }

  enum class Main { Songs, Cards, Neither };
  // Beside what it is about, a bundle may hold one amount of gems and one pass.
  void Rewards(const List<config::BaseRewardTemplate>& rewards, Main main, const std::string& of = "") {
    RewardSummary summary = RewardSummary::Create(rewards, gameConfig, songs);
    for (const std::string& fault : summary.Faults) Expect(false, of + fault);
    Expect((summary.NumSongs > 0) == (main == Main::Songs),
           Concat(of, summary.NumSongs > 0 ? "has Beatmap rewards" : "has NO Beatmap rewards"));
    Expect((summary.NumCards > 0) == (main == Main::Cards),
           Concat(of, summary.NumCards > 0 ? "has card rewards in it and it shouldn't" : "has NO card rewards in it"));
    Expect(summary.NumHardCurrency <= 1, of + "has more than 1 Hard Currency Rewards");
    Expect(summary.NumHardGatePasses <= 1, of + "has more than 1 Hard gate Rewards");
    Expect(summary.NumBoxes + summary.NumCosmetics + summary.NumOthers == 0,
           of + "has other rewards to Beatmaps/Cards/Hard Currency/Hard gate");
  }

  void DynamicGacha(const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate& bundle) {
    const config::GachaBoxTemplate* box = bundle.gachaBoxTemplate();
    Expect(box, "has NO GachaBoxTemplate reward");
    Expect(!BoxTests::TestIsCardBox(box), "GachaBoxTemplate gives Cards which is not supported");
    Expect(!BoxTests::TestIsWishlistBox(box), "GachaBoxTemplate gives wishlist songs which is not supported");
    Expect(bundle.dataSets() && !bundle.dataSets()->dataSets.empty(), "has NO datasets");
    if (!bundle.dataSets()) return;
    int index = 0;
    for (const config::LiveOpsDynamicGachaBundleDataSet& set : bundle.dataSets()->dataSets) {
      std::string of = Concat("dataset ", index++, " ");
      Expect(set.boxesToGive >= 1, of + "has NO boxes to give");
      Expect(set.remainingSongsInBox >= set.boxesToGive, of + "has MORE boxes to give than remainingSongsInBox");
      Expect(set.price(), of + "has NO price point");
      Rewards(set.additionalRewards, Main::Neither, of);
    }
  }

  LiveOpsValidationResult result{"LiveOpsBundleTester"};

 private:
  const GameConfig& gameConfig;
  const BeatmapUsageData& songs;
  std::string title;
};

}  // namespace

LiveOpsValidationResult LiveOpsBundleValidation::ValidateLiveOpsBundle(
    const BaseLiveOpsBundleTemplate& bundle, const GameConfig& gameConfig, const BeatmapUsageData& allBeatmapsInGame,
    const LiveOpsBundleConfig& bundleConfig, DateTime now) {
  Test test(gameConfig, allBeatmapsInGame, Concat("LiveOpsBundle id:", bundle.id, " (", bundle.idLabel, ")"));
  // whatever designers like
  if (As<const liveopsbundleconfig::GenericLiveOpsBundleTemplate>(&bundle)) return test.result;
  test.Common(bundle, bundleConfig, now);
  if (const auto* curated = As<const liveopsbundleconfig::CuratedLiveOpsBundleTemplate>(&bundle))
    test.Rewards(curated->rewards, Test::Main::Songs);
  else if (const auto* cards = As<const liveopsbundleconfig::CardsLiveOpsBundleTemplate>(&bundle))
    test.Rewards(cards->rewards, Test::Main::Cards);
  else if (const auto* dynamic = As<const liveopsbundleconfig::DynamicGachaLiveOpsBundleTemplate>(&bundle))
    test.DynamicGacha(*dynamic);
  else test.Expect(false, "is of a kind that is not supported.");
  return test.result;
}

}  // namespace lumaro::logic
