/*
 * Checks the music library status against a simulated phone. The first test puts the phone into
 * one state after another and compares the status with two config requirements that depend on it.
 * The second keeps a refresh open and changes its listeners meanwhile. The last starts without a
 * music library, then lets the config turn the feature off.
 */
#include "engine/app/ScriptedServices.h"
#include "game/frontend/musiclibrary/MusicLibraryGameForTests.h"
#include "game/services/musiclibrary/MusicKitStatus.h"
#include "logic/requirements/Requirements.h"
#include "model/config/common.h"
#include "model/config/features.h"

namespace lumaro {

namespace {

class MusicKitStatusTest : public MusicLibraryTestOf<GameTest> {
 protected:
  config::AppleMusicSettingsTemplate& Settings() { return *Ask<config::GameConfig>().AppleMusicSettings; }
  musickit::MusicKitStatusType Status() { return Ask<musickit::MusicKitStatus>().Status(); }
  // Wraps a single requirement item in a template, so that the game's own requirement check judges
  // that item alone.
  template <class TRequirement> bool IsMet() {
    auto requirement = New<config::RequirementTemplate>(Ask<config::GameConfig>().Root());
    requirement->requirements.Add(New<TRequirement>(requirement->Root()));
    return Ask<logic::Requirements>().IsRequirementsMet(requirement.get());
  }
};

TEST_F(MusicKitStatusTest, TheStatusSaysWhatIsMissing) {
  using enum musickit::MusicKitStatusType;
  const struct {
    State phone;
    musickit::MusicKitStatusType status;
    bool isOffered, isUpsold;
  } cases[] = {
      {State::Missing, DisabledDueToPlatform, false, false},
      {State::Undetermined, MusicLibraryPermissionNotDetermined, true, true},
      {State::Denied, DisabledDueToMusicLibraryDenied, true, true},
      {State::Eligible, EligibleForAppleMusic, true, true},
      {State::Subscribed, FullyEnabled, true, true}};
  for (const auto& c : cases) {
    Become(c.phone);
    EXPECT_EQ(Status(), c.status);
    EXPECT_EQ(IsMet<config::RequireAppleMusicFeatureActive>(), c.isOffered) << EnumName(c.status);
    EXPECT_EQ(IsMet<config::RequireAppleMusicShouldUpsell>(), c.isUpsold) << EnumName(c.status);
  }
  // The same phone state gave FullyEnabled in the table above, so the different status must come
  // from this requirement.
  Settings().MusicKitActiveRequirement = New<config::RequirementTemplate>(Settings().Root());
  Settings().MusicKitActiveRequirement->sharedRequirement_id = "never";
  Become(State::Subscribed);
  EXPECT_EQ(Status(), DisabledDueToActiveRequirement);
}

TEST_F(MusicKitStatusTest, ARefreshTellsEachListenerOnce) {
  auto& status = Ask<musickit::MusicKitStatus>();
  Phone().state = State::Subscribed;
  std::string told;
  const musickit::MusicKitStatus::RefreshCallback first{&status, [&told](auto) { told += "first "; }};
  const musickit::MusicKitStatus::RefreshCallback second{&status, [&told](auto) { told += "second "; }};
  status.RefreshStatus(first);
  // Joins the running refresh with a callback that is already in its list, so the listener must
  // still run just once.
  status.RefreshStatus(first);
  // This callback is added and removed before the refresh completes, so it must not run at all.
  status.AddRefreshCompleteCallback(second);
  status.RemoveRefreshCompleteCallback(second);
  EXPECT_TRUE(status.RefreshingStatus());
  EXPECT_TRUE(Until([&] { return !status.RefreshingStatus(); }));
  EXPECT_EQ(told, "first ");
}

using WithoutMusicLibrary = GameTest;

TEST_F(WithoutMusicLibrary, NothingIsOfferedAndAFlagKeepsItSo) {
  using enum musickit::MusicKitStatusType;
  const auto& status = Ask<musickit::MusicKitStatus>();
  EXPECT_EQ(status.Status(), DisabledDueToPlatform);
  Tap("Tabs/Songs");
  Tap("Top/Options");
  EXPECT_TRUE(FindAll("MusicLibrary/Link").empty());
  Ask<config::GameConfig>().Config->MusicKitEnabled.Clear();
  // With a subscribed phone the platform is no longer the obstacle, so the cleared setting has to
  // explain the new status.
  As<ScriptedMusicLibrary>(PlatformServices::Current().musicLibrary.get())->state =
      ScriptedMusicLibrary::State::Subscribed;
  // The status is read without waiting, so this refresh must reach its result within the call.
  Ask<musickit::MusicKitStatus>().RefreshStatus();
  EXPECT_EQ(status.Status(), DisabledDueToFeatureOff);
}

}  // namespace

}  // namespace lumaro
