#include "engine/app/ScriptedServices.h"
#include "game/frontend/home/PlaySongScreen.h"
#include "game/frontend/promos/gifts/PromoRewardClaimDialog.h"
#include "game/robot/GameForTests.h"
#include "game/services/attribution/AppAttributionDebug.h"
#include "game/services/attribution/AppsFlyerEventListener.h"
#include "game/services/attribution/ExternalAppEventDispatcher.h"
#include "game/services/attribution/FirebaseController.h"
#include "game/services/attribution/VideoAdEvents.h"
#include "logic/features/FeatureFlags.h"
#include "logic/profile/SmallSubProfiles.h"
#include "model/config/flags.h"

namespace lumaro {

namespace {

using AttributionTest = GameTest;

TEST_F(AttributionTest, MilestonesAreToldOnceAndPurchasesEachTime) {
  auto& service = PlatformServices::Current().attribution = std::make_unique<ScriptedAttribution>();
  auto& events = Ask<ExternalAppEventDispatcher>();
  for (int songs : {19, 20, 21}) events.SongCompleted(songs);
  events.PurchaseComplete("reported by the server", "EUR", "2.99");
  Ask<config::GameConfig>().FeatureFlags->set_SendServerSidePaymentAttributionEvents(nullptr);
  for (int bought = 0; bought < 2; ++bought) events.PurchaseComplete("gems", "EUR", "2.99");
  for (int shown = 0; shown < 7; ++shown) events.OnVideoAdShownEvent();
  events.DispatchEvent("", /*eventCanOnlyFireOnce=*/false);
  EXPECT_EQ(static_cast<ScriptedAttribution&>(*service).events,
            (std::vector<std::string>{
                "achievement_unlocked", "af_purchase", "purchase_first", "af_purchase", "ad_shown_video_5"}));
}

TEST_F(AttributionTest, FirebaseIsToldAboutPaidAdsOnlyIfItIsSwitchedOn) {
  const auto& cloud = static_cast<ScriptedCloudPlatform&>(*PlatformServices::Current().cloudPlatform);
  auto& features = *Ask<config::GameConfig>().FeatureFlags;
  for (config::FeatureFlagGroup* devices :
       {static_cast<config::FeatureFlagGroup*>(nullptr), features.VideoAdsEnabled()}) {
    features.set_FirebaseAnalyticsEnabled(devices);
    Ask<FirebaseAnalyticsController>().SendTestEvent();
    Ask<Signal<VideoAdPaidRevenueEvent>>().Dispatch({});
  }
  EXPECT_EQ(cloud.events, (std::vector<std::string>{"TESTING FIREBASE", "ad_impression"}));
}

TEST_F(AttributionTest, AStrangersTextDoesNoHarmAndACampaignIsKept) {
  auto& listener = Ask<AppsFlyerEventListener>();
  for (const std::string& text : std::initializer_list<std::string>{
           "", "[1", "7", R"({"status": "FOUND"})", R"({"campaign": {"a": null}})",
           R"({"status": "FOUND", "deepLink": {"click_event": 3}})", std::string(100'000, '[')}) {
    listener.onDeepLinking(text);
    listener.onConversionDataSuccess(text);
  }
  Ask<AppAttributionDebug>().SendAttribution(AppAttribututionEventSource::ConversionData, "spring", {}, {});
  Wait(1);
  EXPECT_TRUE(Shown<PlaySongScreen>());
  EXPECT_EQ(Ask<logic::UserAttributionProfile>().Campaign(), "spring");
}

TEST(AppAttributionData, EveryMemberHasATextForm) {
  const auto entry = AppAttributionData::CreateFromDeepLinkEvent(
      {AppAttribututionEventSource::AttributionData, R"({"a":7,"b":[1,"x"],"c":null})"});
  EXPECT_EQ(
      entry->ToString(),
      R"([AppAttributionData Source:AttributionData Data:{"a":7,"b":[1,"x"],"c":null} DataDictionary:a - 7, b - [1,"x"], c - NULL, ])");
}

class StartedByALink : public GameTest {
  std::vector<std::string> Options() const override {
    std::vector<std::string> words = GameTest::Options();
    words.insert(words.end(), {"--deeplink", R"({"status": "FOUND", "deepLink": {"reward": "hello"}})"});
    return words;
  }
};

TEST_F(StartedByALink, TheGiftComesAtHomeAndTheServiceGetsThePushToken) {
  EXPECT_TRUE(Until([this] { return Shown<PromoRewardClaimDialog>() != nullptr; }));
  const auto& service = static_cast<ScriptedAttribution&>(*PlatformServices::Current().attribution);
  EXPECT_EQ(service.uninstallToken, "scripted-token");
}

}  // namespace

}  // namespace lumaro
