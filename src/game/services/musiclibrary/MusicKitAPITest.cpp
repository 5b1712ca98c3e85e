/*
 * Runs the API against a local HTTP server with scripted answers, a scripted phone and a clock
 * that the tests move themselves. The fixture binds what the API needs into a container, ApiOf
 * creates an API whose developer token comes from the member token, and ResultOf ticks the frame
 * loop until a task is done. Several tests also compare the requests that the server received,
 * which shows that refused calls sent nothing. The developer token provider, the native interface
 * and the mock are tested with the same fixture.
 */
#include "game/services/musiclibrary/MusicKitAPI.h"

#include <gtest/gtest.h>

#include "core/injection/DiContainer.h"
#include "core/time/Clock.h"
#include "engine/app/HttpServerForTests.h"
#include "engine/app/ScriptedServices.h"
#include "engine/loop/FrameLoop.h"
#include "game/config/DeviceSettings.h"
#include "game/services/musiclibrary/MockMusicKitAPI.h"
#include "game/services/musiclibrary/MusicKitDeveloperTokenProvider.h"
#include "game/services/musiclibrary/MusicKitNativeInterface.h"
#include "game/services/musiclibrary/MusicKitTokenCommands.h"
#include "logic/platform/VexorTime.h"

namespace lumaro::musickit {

namespace {

using Server = HttpServerForTests;

// Shares the result with the caller, because the task may still run when the caller looks; the
// optional stays empty until the task is done.
template <class T> Task<> Keep(Task<T> task, std::shared_ptr<std::optional<T>> result) {
  *result = co_await std::move(task);
}

Task<MusicKitTokenData> Give(MusicKitTokenData token) { co_return token; }

class MusicKitAPITest : public testing::Test {
 protected:
  MusicKitAPITest() {
    // The token checks read this timestamp, so a test that moves the clock has to set it again.
    time->SetExecutionTimestamp(clock->Now());
    phone->state = ScriptedMusicLibrary::State::Subscribed;
    container->Bind<logic::IVexorTime>().FromInstance(time);
    container->Bind<DeviceSettings>()
        .FromInstance(New<DeviceSettings>(New<MemoryPrefsStorage>()))
        .And<DeveloperSettings>();
    container->Bind<ICoroutineRunner>().From<TaskRunner>();
    container->Bind<MusicKitNativeInterface>();
  }

  Ref<MusicKitAPI> ApiOf(const std::string& address) {
    auto api = container->Create<MusicKitAPI>(address);
    // Reads the member token at each call, so a test can change it after the API was created.
    api->Initialise({.RequestTokenDelegate = {container.get(), [this] { return Give(token); }}});
    return api;
  }
  template <class T> T ResultOf(Task<T> task) {
    const auto result = std::make_shared<std::optional<T>>();
    const TaskHandle running = StartAsync(Keep(std::move(task), result));
    // The sleep gives the server real time to answer; 600,000 frames of 100 microseconds are at
    // least a minute. A task that takes longer leaves the optional empty, and value() throws.
    for (int frame = 0; !running.Done() && frame < 600'000; ++frame) {
      FrameLoop::Tick(0.01f);
      std::this_thread::sleep_for(std::chrono::microseconds(100));
    }
    return result->value();
  }

  ScriptedMusicLibrary* const phone = As<ScriptedMusicLibrary>(PlatformServices::Current().musicLibrary.get());
  const Ref<FixedClock> clock = New<FixedClock>(DateTime::FromDate(2026, 12, 26));
  const Ref<logic::VexorTime> time = New<logic::VexorTime>(clock);
  const Ref<DiContainer> container = New<DiContainer>();
  // Expires one day after the clock's start, so it stays valid unless a test changes it.
  MusicKitTokenData token{"developer", DateTime::FromDate(2026, 12, 27)};
};

// Writes next in two places: GetPlaylist follows the one inside the tracks, not the one of the
// answer itself.
std::string PageOf(std::string_view next, std::string_view tracks) {
  return Concat(R"({"next": ")", next, R"(", "data": [{"id": "p.1", "relationships": {"tracks": {"next": ")", next,
                R"(", "data": [)", tracks, R"(]}}}]})");
}

// The second page also holds a null, and the third a track whose attributes are a number. The null
// is passed over and track c is kept, which gives abc.
TEST_F(MusicKitAPITest, APlaylistComesWithTheTracksOfAllItsPages) {
  const Server server([](const std::string& path) {
    if (path.find("offset=1") != path.npos)
      return Server::Answer(R"({"next": "/v1/more", "data": [{"id": "b"}, null]})");
    if (path.starts_with("/v1/more")) return Server::Answer(R"({"data": [{"id": "c", "attributes": 7}]})");
    return Server::Answer(PageOf("/v1/me/library/playlists/p.1/tracks?offset=1", R"({"id": "a"})"));
  });
  const auto result = ResultOf(ApiOf(server.Address())->GetPlaylist("p.1"));
  ASSERT_TRUE(result.HasSingleResult()) << result.Error;
  std::string ids;
  for (const Track& track : result.SingleResult()->Tracks()) ids += track.id;
  EXPECT_EQ(ids, "abc");
  EXPECT_EQ(
      server.Requests(),
      (std::vector<std::string>{
          "/v1/me/library/playlists/p.1?include=tracks,catalog",
          "/v1/me/library/playlists/p.1/tracks?offset=1&include=tracks,catalog", "/v1/more?include=tracks,catalog"}));
}

TEST_F(MusicKitAPITest, WhatIsNoWholePlaylistIsAnError) {
  const Server elsewhere([](const std::string&) { return Server::Answer(R"({"data": []})"); });
  // Cuts off the scheme, which leaves two slashes and the host: it begins like a path but names a
  // server.
  const std::string address = elsewhere.Address(), host = address.substr(std::string_view("http:").size());
  // 100,000 brackets stay well below kLargestAnswer, so it is the depth that has to be refused.
  const std::string deep = Concat(R"({"data": )", std::string(50'000, '['), std::string(50'000, ']'), "}");
  const struct {
    const char* what;
    std::string answer;
    std::string error;
  } cases[] = {
      {"not allowed", Server::Answer("{}", "401 Unauthorized"), "NetworkError:HTTP status 401"},
      {"broken", Server::Answer("{}", "500 Broken"), "NetworkError:HTTP status 500"},
      {"moved", Concat("HTTP/1.1 302 Found\r\nLocation: ", address, "/\r\nContent-Length: 0\r\n\r\n"),
       "NetworkError:HTTP status 302"},
      {"rubbish", Server::Answer("<html>"), "Error parsing response"},
      {"nested", Server::Answer(deep), "Error parsing response"},
      {"cut", "HTTP/1.1 200 OK\r\nContent-Length: 500\r\n\r\n{\"data\": [", ""},
      {"another host", Server::Answer(PageOf(address + "/tracks", "")), "The playlist's pages have no end"},
      {"another host, without its scheme", Server::Answer(PageOf(host + "/tracks", "")),
       "The playlist's pages have no end"},
      {"a circle", Server::Answer(PageOf("/v1/again", R"({"id": "a"})")), "The playlist's pages have no end"}};
  for (const auto& c : cases) {
    const Server server([&c](const std::string&) { return c.answer; });
    const Ref<MusicKitAPI> api = ApiOf(server.Address());
    const auto result = ResultOf(api->GetPlaylist("p.1"));
    EXPECT_FALSE(result.Success()) << c.what;
    // The text for the cut answer is left open; that case only has to fail.
    if (!c.error.empty()) EXPECT_EQ(result.Error, c.error) << c.what;
    EXPECT_LE(server.Requests().size(), 3u) << c.what;
    // Among these cases, only the 401 drops the tokens.
    EXPECT_EQ(api->IsSignedIn(), c.what != std::string_view("not allowed")) << c.what;
  }
  // This base address and a path that begins with two slashes would join to the full address of
  // elsewhere, so a request sent in spite of the check would show up there.
  const Ref<IMusicKitAPI> api = ApiOf("http:");
  EXPECT_FALSE(ResultOf(api->CallMusicKitAPI<Song>(host + "/v1/me/library/songs", "songs")).Success());
  EXPECT_TRUE(elsewhere.Requests().empty()) << "the tokens would have gone there";
}

TEST_F(MusicKitAPITest, WhatTheServiceDoesNotKnowIsNoError) {
  const Server server([](const std::string&) {
    return Server::Answer(R"({"errors": [{"status": "404"}]})", "404 Not Found");
  });
  const Ref<MusicKitAPI> api = ApiOf(server.Address());
  // The ids ".." and "" are refused before sending, so four ids lead to two requests.
  for (const char* id : {"p.1", "..", "", "../../catalog"}) {
    const auto result = ResultOf(api->GetPlaylist(id));
    EXPECT_TRUE(result.Success() && result.NotFound && !result.HasResults()) << id;
  }
  EXPECT_EQ(server.Requests(),
            (std::vector<std::string>{"/v1/me/library/playlists/p.1?include=tracks,catalog",
                                      "/v1/me/library/playlists/..%2F..%2Fcatalog?include=tracks,catalog"}));
  // Comes after the requests are compared, because it sends one more.
  EXPECT_FALSE(ResultOf(api->AddTrackToPlaylist("1", "p.1")).Success()) << "the song is not in the playlist";
}

TEST_F(MusicKitAPITest, ATokenThatIsLostWhileTwoSignInEndsBothRequests) {
  const Server server([](const std::string&) { return Server::Answer(R"({"data": []})"); });
  const Ref<MusicKitAPI> api = ApiOf(server.Address());
  const auto first = std::make_shared<std::optional<MusicKitRequestResult<Storefront>>>();
  StartAsync(Keep(api->GetStorefront(), first));  // waits for the phone's answer
  token = {};                                     // the game server has no token for the second request
  // There is no user token yet, so this call asks for a developer token again, gets the empty one
  // and removes the one that the first call obtained. The first call then has a user token but no
  // developer token.
  EXPECT_EQ(ResultOf(api->GetStorefront()).Error, "Error signing in");
  // Needs no sleep, because neither call gets as far as the server.
  for (int frame = 0; !*first && frame < 100; ++frame) FrameLoop::Tick(0.01f);
  EXPECT_EQ(first->value().Error, "Error signing in");
}

TEST_F(MusicKitAPITest, ARequestNeedsTwoGoodTokens) {
  const Server server([](const std::string&) { return Server::Answer(""); });
  const MusicKitTokenData good = token;
  // The second case expires at this very moment, which already counts as invalid.
  const struct {
    MusicKitTokenData developer;
    std::string user;
    int phonesResult;
    const char* error;
  } cases[] = {
      {{"", good.Expiry}, "user", 0, "MusicKitSetup.RequestTokenDelegate returned invalid DeveloperToken"},
      {{"developer", clock->Now()}, "user", 0, "MusicKitSetup.RequestTokenDelegate returned invalid DeveloperToken"},
      {{"a\r\nHost: b", good.Expiry}, "user", 0, "MusicKitSetup.RequestTokenDelegate returned invalid DeveloperToken"},
      {good, "a\nb", 0, "ErrorUnknown"},
      {good, "user", 3, "ErrorPermissions"},
      {good, "user", 0, ""}};
  for (const auto& c : cases) {
    token = c.developer;
    phone->userToken = c.user;
    phone->tokenResult = c.phonesResult;
    // A new API for each case, so no token is left from the one before. SignIn tells the reason of
    // a failure, while a request after it just says "Error signing in".
    const Ref<MusicKitAPI> api = ApiOf(server.Address());
    EXPECT_EQ(ResultOf(api->SignIn()).Error, c.error);
    EXPECT_EQ(ResultOf(api->AddTrackToPlaylist("1", "p.1")).Error, *c.error ? "Error signing in" : "") << c.error;
  }
  // Only the case with two good tokens reached the server.
  EXPECT_EQ(server.Requests().size(), 1u);
  EXPECT_EQ(ResultOf(container->Create<MusicKitAPI>(server.Address())->SignIn()).Error,
            "MusicKitSetup.RequestTokenDelegate not set so no DeveloperToken");
}

TEST_F(MusicKitAPITest, ATrackIsKnownByItsOwnNumbersOrTheCataloguesSong) {
  // The first track uses its own numbers, A and 1. The second takes B from the first catalogue
  // song, but passes over its empty id for 2. The third gets 3 and no ISRC, because C belongs to
  // the other song.
  const auto response = ReadResponse<Track>(R"({"data": [
    {"attributes": {"isrc": "A", "playParams": {"catalogId": "1"}}},
    {"relationships": {"catalog": {"data": [{"id": "", "attributes": {"isrc": "B"}}, {"id": "2"}]}}},
    {"relationships": {"catalog": {"data": [{"id": "3"}, {"id": "4", "attributes": {"isrc": "C"}}]}}}]})");
  std::string known;
  for (const Track& track : response->data) known += Concat(track.ISRC(), track.CatalogId(), " ");
  EXPECT_EQ(known, "A1 B2 3 ");
}

TEST_F(MusicKitAPITest, AllWhoWaitForADeveloperTokenGetTheOneThatWasAskedFor) {
  auto signal = New<Signal<GetMusicKitDeveloperTokenEvent>>();
  container->Bind<Signal<GetMusicKitDeveloperTokenEvent>>().FromInstance(signal);
  std::vector<GetMusicKitDeveloperTokenEvent> asked;
  signal->Add({container.get(), [&asked](const GetMusicKitDeveloperTokenEvent& event) { asked.push_back(event); }});
  const auto provider = container->Create<MusicKitDeveloperTokenProvider>();
  // Returns the tokens that two callers get for this answer of the server.
  const auto tokensFor = [&](const std::string& answer) {
    const auto first = std::make_shared<std::optional<MusicKitTokenData>>(),
               second = std::make_shared<std::optional<MusicKitTokenData>>();
    StartAsync(Keep(provider->RequestDeveloperToken(), first));
    StartAsync(Keep(provider->RequestDeveloperToken(), second));
    // Answers only if the provider asked, which it does not while its token is valid.
    if (!asked.empty()) {
      auto response = New<vantor::commands::GetMusicKitDeveloperToken_Resp>();
      response->developerToken = answer;
      response->set_expiry(clock->Now() + TimeSpan::FromMinutes(1));
      asked.back().ResultCallback(response);
    }
    FrameLoop::Tick(0.01f);
    // Shows both callers' tokens and the number of events in this round: "new new 1" means that
    // one question served both.
    return Concat(first->value().Token, " ", second->value().Token, " ", std::exchange(asked, {}).size());
  };
  EXPECT_EQ(tokensFor(""), "  1") << "a failure is told, and the next caller asks again";
  EXPECT_EQ(tokensFor("new"), "new new 1");
  EXPECT_EQ(tokensFor("newer"), "new new 0");
  // Exactly the token's lifetime, so it has just expired and the provider asks again.
  clock->Add(TimeSpan::FromMinutes(1));
  time->SetExecutionTimestamp(clock->Now());
  EXPECT_EQ(tokensFor("newer"), "newer newer 1");
}

TEST_F(MusicKitAPITest, ThePhoneIsAskedOnceAndOneWithoutTheServiceAnswersToo) {
  phone->state = ScriptedMusicLibrary::State::Missing;
  auto& native = *container->Resolve<MusicKitNativeInterface>();
  std::string heard;
  // This delegate is registered twice below but heard once; the other listener is a different one
  // and is heard too.
  const MusicKitNativeInterface::RequestCapabilitiesDelegate listener{
      &native, [&heard](auto capabilities, auto result) { heard += Concat(int(capabilities), EnumName(result), " "); }};
  for (int times = 0; times < 2; ++times) native.RequestMusicKitCapabilities(listener);
  native.RequestMusicKitCapabilities({&native, [&heard](auto, auto) { heard += "second "; }});
  // Nothing may come within 0.9 seconds; by 1.2 seconds the missing phone counts as ErrorUnknown
  // with capabilities 0.
  for (int tenths = 0; tenths < 9; ++tenths) FrameLoop::Tick(0.1f);
  EXPECT_EQ(heard, "");
  for (int tenths = 0; tenths < 3; ++tenths) FrameLoop::Tick(0.1f);
  EXPECT_EQ(heard, "0ErrorUnknown second ");
}

TEST_F(MusicKitAPITest, TheMockAnswersInTheRealOnesShapes) {
  const auto api = container->Create<MockMusicKitAPI>();
  EXPECT_TRUE(ResultOf(api->SignIn()).Success());
  EXPECT_TRUE(api->IsSignedIn());
  // One second more than the user token's minute; the developer token would last another 59
  // seconds, but both are needed.
  clock->Add(TimeSpan::FromSeconds(61));
  time->SetExecutionTimestamp(clock->Now());
  EXPECT_FALSE(api->IsSignedIn());
  EXPECT_EQ(ResultOf(api->GetStorefronts()).Response->data.at(1).Name(), "Antigua and Barbuda");
  EXPECT_EQ(ResultOf(api->GetStorefront()).SingleResult()->id, "gb");
  EXPECT_EQ(ResultOf(api->GetPlaylist("any")).SingleResult()->TrackCount(), 54);
  const auto song = ResultOf(api->GetSongByISRC("gb", "any"));
  EXPECT_EQ(song.SingleResult()->attributes->durationInMillis, 327693);
  EXPECT_EQ(song.SingleResult()->attributes->artwork->width, 2400);
}

}  // namespace

}  // namespace lumaro::musickit
