/*
 * Drives the audio engine through its public calls and checks what it reports and what can be
 * heard. Most tests use a manual clock: Advance() mixes a number of frames, optionally into a
 * buffer, and PumpCallbacks() then delivers the callbacks, so time passes only when a test says
 * so. The fixture loads a bank of events and sounds and starts the music, and a test adds the
 * song's bank when it needs one. The last tests use the frame loop or real time instead. At 48,000
 * frames a second, 480 frames are 10 ms.
 */
#include "engine/audio/AudioEngine.h"

#include <SDL2/SDL.h>
#include <gtest/gtest.h>

#include <thread>

#include "engine/audio/SoundsForTests.h"
#include "engine/loop/FrameLoop.h"

namespace engine::audio {

namespace {

// The events cover the cases that the tests tell apart: parts that are skipped when a listed part
// plays already ("unless"), pauses with a reason of their own, and fades of 2000 ms. Sound 3
// follows the music's meter, parameter 60, between -46 and -40 dB.
constexpr auto kMeta = R"({
  "music":{"switch":7, "none":0},
  "buses":[{"name":"music", "parent":"master"}, {"name":"sfx", "parent":"master"}],
  "params":[{"id":50, "drive":"musicPlaying"}, {"id":51, "default":3}, {"id":52, "default":0},
            {"id":53, "drive":"songKey"}],
  "meters":[{"param":60, "bus":"music", "hz":[2000,20000], "releaseMs":100}],
  "sounds":[{"id":1, "media":"tap.wav", "bus":"sfx", "pitchParam":52}, {"id":2, "media":"loop.wav", "loop":true, "maxVoices":1},
            {"id":3, "media":"tap.wav", "bus":"sfx", "above":{"param":60, "db":[-46,-40]}},
            {"id":4, "media":"loop.wav", "loop":true, "delayMs":500}],
  "events":[
    {"id":1, "name":"START_MUSIC", "do":[{"a":"music"}]},
    {"id":2, "name":"TO_MENU", "do":[{"a":"part", "to":"Glue"}]},
    {"id":3, "name":"TO_PREVIEW", "do":[{"a":"part", "to":"Preview", "unless":"Preview"}]},
    {"id":4, "name":"TO_GAME", "do":[{"a":"part", "to":"Game", "unless":"Game"}]},
    {"id":5, "name":"TO_RESULTS", "do":[{"a":"part", "to":"Results"}]},
    {"id":6, "name":"TO_RESULTS_AFTER_SONG", "do":[{"a":"part", "to":"Results", "after":"song"}]},
    {"id":7, "name":"PAUSE", "do":[{"a":"pause"}]},
    {"id":8, "name":"RESUME", "do":[{"a":"resume"}]},
    {"id":9, "name":"PAUSE_FOR_AD", "do":[{"a":"pause", "reason":1}]},
    {"id":10, "name":"RESUME_AFTER_AD", "do":[{"a":"resume", "reason":1}]},
    {"id":11, "name":"STOP_ALL", "do":[{"a":"stopAll"}]},
    {"id":12, "name":"TAP", "do":[{"a":"play", "sound":1}]},
    {"id":13, "name":"START_LOOP", "do":[{"a":"play", "sound":2}]},
    {"id":14, "name":"STOP_LOOP", "do":[{"a":"stop", "sound":2}]},
    {"id":15, "name":"MUTE", "do":[{"a":"mute"}]},
    {"id":16, "name":"UNMUTE", "do":[{"a":"unmute"}]},
    {"id":17, "name":"HIT", "do":[{"a":"play", "sound":3}]},
    {"id":18, "name":"FADE", "do":[{"a":"pause", "fadeMs":2000}]},
    {"id":19, "name":"TO_GAME_FROM_MENU", "do":[{"a":"part", "to":"Game", "unless":["Results","Game"]}]},
    {"id":20, "name":"FADE_ALL", "do":[{"a":"mute", "fadeMs":2000}]},
    {"id":21, "name":"START_LATE_LOOP", "do":[{"a":"play", "sound":4}]},
    {"id":22, "name":"STOP_LATE_LOOP", "do":[{"a":"stop", "sound":4}]}]})";
constexpr std::uint32_t kStartMusic = 1, kTap = 12;
constexpr std::uint32_t kMusicPlays = 50, kValueOfObject = 51, kKey = 53, kMusicDecibels = 60;

// The parts start at different places, so a position tells which one plays: the game at 0, the
// preview at 3000 inside its loop from 2000 to 4000, and the results at 1000. The key changes at
// 3000.
constexpr auto kSong = R"({"songs":[{"switch":[7,42], "sourceId":900, "bpm":60, "media":"song.ogg",
  "key":-1, "keyChanges":[{"at":3000,"key":1}],
  "parts":{"Game":{"to":6000}, "Preview":{"from":2000,"to":4000,"loop":true,"start":3000}, "Results":{"from":1000}}}]})";

constexpr ObjectId kGame = 1;
PlayingId PostEvent(std::string_view event) { return Post(event, kGame); }
// Group 7 is the music switch of kMeta. Song 42 is the one in kSong, 43 is in no bank, and 0 means
// none.
void ChooseSong(std::uint32_t song) { SetSwitch(7, song, kGame); }

// Keeps the id of the music that SetUp() starts, so that tests can seek in it and ask for its
// position. Its callbacks go to the listener.
class AudioEngineTest : public testing::Test {
 protected:
  void SetUp() override {
    Init({Clock::Manual});
    BankId meta = 0;
    ASSERT_EQ(LoadBank(Bank(kMeta, {{"tap.wav", ClickWav(4800)}, {"loop.wav", ClickWav(480)}}), meta), Result::Success);
    listener = New<Listener>();
    music = Post(kStartMusic, kGame, Everything, {listener, &Listener::OnCallback});
  }

  // Writes the callbacks down as words, each followed by a space, so that one comparison checks
  // both their kind and their order. Beats are left out, as they would fill every story.
  struct Listener final : Object {
    std::string story;
    void OnCallback(const CallbackInfo& info) {
      if (info.kind == MusicBeat) return;
      story += Concat(info.kind == MusicSyncPoint ? "sync" : info.kind == EndOfEvent ? "end" : info.cue, " ");
    }
  };

  // Returns the callbacks that come after `frames`.
  std::string Story(int frames = 512) {
    Advance(frames);
    PumpCallbacks();
    // Empties the story as it is returned, so the next call reports only what is new.
    return std::exchange(listener->story, "");
  }
  Result SeekTo(int ms) { return Seek(kStartMusic, kGame, ms, /*snapToMarker=*/false, music); }
  int Position() {
    int ms = -1;
    EXPECT_EQ(SourcePosition(music, ms), Result::Success);
    return ms;
  }
  static float Parameter(std::uint32_t id) {
    float value = -1;
    GetParameter(id, kGame, Scope::Global, value);
    return value;
  }
  void LoadSong() { ASSERT_EQ(LoadBank(Bank(kSong, {{"song.ogg", ClickSong(6)}}), songBank), Result::Success); }

  // Two floats make a frame, left and right. Callbacks are not delivered here, so they wait for
  // the next Story() or PumpCallbacks().
  static std::vector<float> Hear(int frames) {
    std::vector<float> stereo(static_cast<std::size_t>(frames) * 2);
    Advance(frames, stereo);
    return stereo;
  }
  // Returns the first frame that is not silent, or -1.
  static int FirstSound(const std::vector<float>& stereo, float above = 0.1f) {
    // Either channel counts, and the index is halved to get the frame: sample 9601 belongs to
    // frame 4800.
    for (std::size_t i = 0; i < stereo.size(); ++i)
      if (std::abs(stereo[i]) > above) return static_cast<int>(i / 2);
    return -1;
  }

  Ref<Listener> listener;
  PlayingId music = 0;
  BankId songBank = 0;
};

// For tests without the fixture. It needs kMeta to be loaded, as the events are posted by their
// names.
void ExpectSongIsHeard() {
  BankId bank = 0;
  ASSERT_EQ(LoadBank(Bank(kSong, {{"song.ogg", ClickSong(3)}}), bank), Result::Success);
  PostEvent("START_MUSIC");
  ChooseSong(42);
  PostEvent("TO_GAME");
  // Two seconds of stereo need kRate * 2 * 2 floats.
  std::vector<float> stereo(kRate * 4);
  Advance(kRate * 2, stereo);
  EXPECT_GT(std::ranges::max(stereo), 0.1f);
}

}  // namespace

TEST_F(AudioEngineTest, ASongFromTheMenuToItsResults) {
  LoadSong();
  ChooseSong(42);
  EXPECT_EQ(Story(), "GLUE_START ");
  EXPECT_EQ(Position(), 0);
  PostEvent("TO_PREVIEW");
  EXPECT_EQ(Story(480), "PREV_START ");
  EXPECT_EQ(Position(), 3010) << "it begins in the middle of its loop";
  // Five seconds from 3010 would lead to 8010 if the preview did not repeat.
  Story(kRate * 5);
  EXPECT_GE(Position(), 2000);
  EXPECT_LT(Position(), 4000) << "the preview repeats";

  PostEvent("TO_MENU");
  EXPECT_EQ(Position(), 0) << "at once, else the game would see a late position and fail all notes before it";
  EXPECT_EQ(Parameter(kMusicPlays), 0);
  PostEvent("TO_GAME");
  EXPECT_EQ(Parameter(kMusicPlays), 1) << "already, because the game asks for it when the cue comes";
  EXPECT_EQ(Story(480), "GAME_START ") << "the menu's music was left before its cue came";
  EXPECT_EQ(Position(), 10);
  PostEvent("TO_GAME");
  EXPECT_EQ(Story(kRate), "") << "the game part plays already, and continues";
  EXPECT_EQ(Position(), 1010);

  // The two pauses have different reasons, and each needs its own resume. One resume alone must
  // leave the music standing.
  PostEvent("PAUSE");
  PostEvent("PAUSE_FOR_AD");
  Story();
  const int stands = Position();
  PostEvent("RESUME");
  Story(kRate);
  EXPECT_EQ(Position(), stands) << "the ad's pause remains";
  EXPECT_EQ(Parameter(kMusicPlays), 0);
  // The seek moves the paused position to exactly 500, and it stays there while Story() mixes,
  // because the ad's pause still holds.
  ASSERT_EQ(SeekTo(500), Result::Success);
  EXPECT_EQ(listener->story, "") << "callbacks never come during the call";
  EXPECT_EQ(Story(), "sync ") << "also while paused";
  EXPECT_EQ(Position(), 500);
  PostEvent("RESUME_AFTER_AD");
  EXPECT_EQ(Parameter(kMusicPlays), 1);

  SeekTo(99000);
  EXPECT_EQ(Story(kRate), "sync ");
  EXPECT_EQ(Position(), 100000) << "the position may lie behind the song's end";
  // A target before the start counts as 0: after 480 frames the position is 10, not -290.
  SeekTo(-300);
  EXPECT_EQ(Story(480), "sync ");
  EXPECT_EQ(Position(), 10);
  // This pause ends with the part it was made in, so the results move on from 1000 to 1010. The
  // pause for an ad outlasts a change of part, as a later test shows.
  PostEvent("PAUSE");
  PostEvent("TO_RESULTS");
  EXPECT_EQ(Story(480), "RESU_START ") << "also after a song that was left while it paused";
  EXPECT_EQ(Position(), 1010);
  PostEvent("TO_GAME_FROM_MENU");
  EXPECT_EQ(Story(480), "") << "the results play, and continue";

  PostEvent("STOP_ALL");
  EXPECT_EQ(Story(), "end ");
  // The 77 shows that a failed query leaves the caller's variable as it was.
  int ms = 77;
  EXPECT_NE(SourcePosition(music, ms), Result::Success);
  EXPECT_EQ(ms, 77);
}

TEST_F(AudioEngineTest, WhatIsHeardIsWhereThePositionSays) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  Hear(kRate / 2);
  // The clicks lie on whole seconds. After half a second, the next one is half a second away, with
  // 24 frames or 0.5 ms of tolerance.
  EXPECT_NEAR(FirstSound(Hear(kRate)), kRate / 2, 24) << "the click of the first second";
  SeekTo(2900);
  // From 2900, the click at 3000 is 100 ms or 4800 frames away. The 6000 frames that are heard
  // include it, so the meter is still high afterwards.
  EXPECT_NEAR(FirstSound(Hear(kRate / 8)), kRate / 10, 24) << "after a seek";
  EXPECT_GT(Parameter(kMusicDecibels), -40);
  // Half a second from 3100 ends at 3600, well after the click at 3000 and before the one at 4000,
  // so the meter has fallen to its value for silence.
  SeekTo(3100);
  Hear(kRate / 2);
  EXPECT_EQ(Parameter(kMusicDecibels), -48) << "silence between two clicks";
}

TEST_F(AudioEngineTest, AHitIsLouderInLoudMusic) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  Hear(kRate / 2);
  const auto hit = [] {
    PostEvent("HIT");
    return std::ranges::max(Hear(512));
  };
  // Measured at about 500 ms, between two clicks, when the meter adds nothing.
  const float inSilence = hit();
  // From 900, an eighth of a second leads just past the click at 1000, while the meter is still
  // up. The range from -46 to -40 allows 6 dB, which is a factor of about 2.
  SeekTo(900);
  Hear(kRate / 8);
  EXPECT_NEAR(hit() / inSilence, 2, 0.1) << "6 dB, and no more";
}

TEST_F(AudioEngineTest, TheKeyChangesDuringTheSong) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  // The change counts from its own moment on, and a seek backwards must bring the first key back.
  for (const auto& [ms, key] : {std::pair(2900, -1), {3000, 1}, {1000, -1}}) {
    SeekTo(ms);
    Story(480);
    EXPECT_EQ(Parameter(kKey), key) << ms;
  }
}

TEST_F(AudioEngineTest, ThePauseOfAnIdlePlayerFades) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  const float before = std::ranges::max(Hear(kRate * 3 / 2));
  PostEvent("FADE");
  Hear(kRate / 4);
  // The fade starts at 1.5 seconds and lasts 2. The click at 2.0 seconds comes a quarter of the
  // way through it, so it has 0.75 of its loudness.
  EXPECT_NEAR(std::ranges::max(Hear(kRate / 2)) / before, 0.75, 0.1);
  // Completes the 2 seconds of the fade: 0.25 + 0.5 + 1.25. From here on the position must stand
  // and nothing may be heard.
  Hear(kRate * 5 / 4);
  const int stands = Position();
  EXPECT_EQ(FirstSound(Hear(kRate * 2)), -1);
  EXPECT_EQ(Position(), stands);
}

TEST_F(AudioEngineTest, APauseAlsoFadesWhenTheSongMovesToWhereItWillGoOn) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  const float before = std::ranges::max(Hear(kRate * 3 / 2));
  PostEvent("FADE");
  // The position goes to 500 at once and stands there, while the sound still fades as if there had
  // been no seek.
  SeekTo(500);
  Hear(kRate / 4);
  EXPECT_NEAR(std::ranges::max(Hear(kRate / 2)) / before, 0.75, 0.1);
  EXPECT_EQ(Position(), 500);
}

TEST_F(AudioEngineTest, TheNextPreviewStaysPausedWhileThePlayerIsAway) {
  LoadSong();
  // Song 43 has no media, so the pause is made while there is nothing to hear. The song chosen
  // next must take it over.
  ChooseSong(43);
  PostEvent("TO_PREVIEW");
  PostEvent("PAUSE_FOR_AD");
  Hear(kRate);
  ChooseSong(42);
  // The cue comes although the music is paused, so the cue alone does not prove that the song
  // sounds.
  EXPECT_EQ(Story(), "PREV_START ");
  PostEvent("TO_MENU");
  PostEvent("TO_PREVIEW");
  EXPECT_EQ(FirstSound(Hear(kRate * 2)), -1) << "also in another part";
  PostEvent("RESUME_AFTER_AD");
  EXPECT_GE(FirstSound(Hear(kRate * 2)), 0);
}

TEST_F(AudioEngineTest, APauseEndsWithTheSession) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  PostEvent("PAUSE");
  Hear(480);
  // Stopping everything must also drop the pause, else the music that is started next would stand
  // still from its first frame.
  PostEvent("STOP_ALL");
  ChooseSong(0);
  PostEvent("START_MUSIC");
  ChooseSong(42);
  PostEvent("TO_GAME");
  EXPECT_GE(FirstSound(Hear(kRate * 2)), 0);
}

TEST_F(AudioEngineTest, ASongSoundsToItsEnd) {
  LoadSong();
  ChooseSong(42);
  PostEvent("TO_GAME");
  Hear(kRate * 29 / 10);
  PostEvent("TO_MENU");
  // The menu is chosen at 2.9 seconds, and the click at 3.0 must still be heard during the fade.
  EXPECT_NEAR(FirstSound(Hear(kRate)), kRate / 10, 24) << "it fades out, and the next click is still heard";

  PostEvent("TO_GAME");
  Story(kRate);
  // One second into a song of six, five seconds remain, and the results come at once.
  PostEvent("TO_RESULTS_AFTER_SONG");
  EXPECT_EQ(Story(), "RESU_START ") << "the end of the song is too far away to wait for";
  PostEvent("TO_GAME");
  Story(kRate * 5 / 2);
  // Now 3.5 seconds remain, which is near enough to wait. Nothing may come during the next three
  // seconds, as the song has not ended yet.
  PostEvent("TO_RESULTS_AFTER_SONG");
  EXPECT_EQ(Story(kRate * 3), "");
  Story(kRate);
  EXPECT_EQ(Story(), "RESU_START ");
  PostEvent("TO_GAME");
  Story(kRate * 5);
  // With one second left the results wait for the end, but the menu replaces them. The two seconds
  // below pass the end of the song to prove it.
  PostEvent("TO_RESULTS_AFTER_SONG");
  PostEvent("TO_MENU");
  Story();
  EXPECT_EQ(Story(kRate * 2), "") << "the menu was chosen in the meantime, so no results follow";
}

TEST_F(AudioEngineTest, ASongWithoutMediaStillRuns) {
  // No bank describes song 43, yet its cues and its position must run as for any other song.
  ChooseSong(43);
  Story();
  PostEvent("TO_GAME");
  EXPECT_EQ(Story(kRate), "GAME_START ");
  EXPECT_EQ(Position(), 1000);
  // The song's bank is loaded late, and unloaded while the song plays.
  ChooseSong(42);
  // Choosing another song starts the game part again from 0, so 2.5 seconds later the position is
  // 2500.
  EXPECT_EQ(Story(kRate * 5 / 2), "GAME_START ");
  LoadSong();
  EXPECT_EQ(Position(), 2500);
  // The late media joins at 2500 and not at its beginning, so the click at 3000 is half a second
  // away.
  EXPECT_NEAR(FirstSound(Hear(kRate)), kRate / 2, 24);
  EXPECT_EQ(UnloadBank(songBank), Result::Success);
  // At 3500, after the bank was unloaded, the song goes on to its click at 4000.
  EXPECT_NEAR(FirstSound(Hear(kRate)), kRate / 2, 24);
}

TEST_F(AudioEngineTest, ASeekIsToldEvenWhenThePartChangesAtOnce) {
  PostEvent("TO_GAME");
  // The seek comes before any frame has been mixed, so the cue and the sync point are both still
  // to be told, in the order of the calls.
  SeekTo(1000);
  EXPECT_EQ(Story(), "GAME_START sync ");
  SeekTo(2000);
  PostEvent("TO_MENU");
  EXPECT_EQ(Story(), "sync GLUE_START ") << "the game waits for the sync point of each seek";
}

TEST_F(AudioEngineTest, SoundsBeginInTheNextBlockAndEnd) {
  struct Ended final : Object {
    int count = 0;
    void On(const CallbackInfo&) { ++count; }
  };
  auto ended = New<Ended>();
  // 700 is no multiple of a block of 512 frames, so the tap comes at an uneven moment. It must
  // still be heard in the first frame that is mixed next.
  Hear(700);
  constexpr ObjectId button = 5;
  EXPECT_NE(Post(kTap, button, EndOfEvent, {ended, &Ended::On}), 0u);
  UnregisterObject(button);  // as when the tap closes its screen
  EXPECT_EQ(FirstSound(Hear(512)), 0);
  PumpCallbacks();
  // Only 512 of the tap's 4800 frames have been played. The end must be told once, after all of
  // them.
  EXPECT_EQ(ended->count, 0);
  Hear(4800);
  PumpCallbacks();
  EXPECT_EQ(ended->count, 1);

  PostEvent("START_LOOP");
  EXPECT_EQ(FirstSound(Hear(480)), -1) << "a loop starts softly";
  Hear(kRate);
  // The media has only 480 frames, so a sound after a whole second proves that it repeats.
  EXPECT_GE(FirstSound(Hear(480)), 0) << "repeats";
  // The loop may have only one voice, so the second start meets the limit and must not silence it.
  PostEvent("START_LOOP");
  Hear(480);
  EXPECT_GE(FirstSound(Hear(480)), 0) << "goes on when it is started again";
  PostEvent("STOP_LOOP");
  Hear(kRate / 2);
  EXPECT_EQ(FirstSound(Hear(kRate)), -1);

  PostEvent("MUTE");
  // Gives the mute a block to take effect before the tap; the unmute below gets the same.
  Hear(512);
  PostEvent("TAP");
  EXPECT_EQ(FirstSound(Hear(512)), -1) << "muted";
  PostEvent("UNMUTE");
  Hear(512);
  PostEvent("TAP");
  EXPECT_EQ(FirstSound(Hear(512)), 0);

  PostEvent("START_LATE_LOOP");
  // The loop waits 500 ms. The stop comes after 400 ms and must cancel a sound that has not begun.
  EXPECT_EQ(FirstSound(Hear(kRate * 2 / 5)), -1);
  PostEvent("STOP_LATE_LOOP");
  EXPECT_EQ(FirstSound(Hear(kRate)), -1) << "stopped before it began";
  PostEvent("START_LATE_LOOP");
  Hear(kRate / 2);
  EXPECT_GE(FirstSound(Hear(kRate)), 0);
}

TEST_F(AudioEngineTest, AllSoundsFadeBeforeAnAd) {
  PostEvent("START_LOOP");
  Hear(kRate);
  const auto loudest = [](int frames) { return std::ranges::max(Hear(frames)); };
  const float before = loudest(kRate / 4);
  PostEvent("FADE_ALL");
  Hear(kRate * 3 / 4);
  // The loudest moment is at the start of this quarter, 0.75 seconds into a fade of 2, where 1 -
  // 0.75 / 2 = 0.625 is left.
  EXPECT_NEAR(loudest(kRate / 4) / before, 0.6, 0.1);
  Hear(kRate);
  EXPECT_EQ(loudest(kRate / 4), 0);
}

TEST_F(AudioEngineTest, TheTakesOfASoundPlayInTurn) {
  BankId bank = 0;
  ASSERT_EQ(LoadBank(Bank(R"({"sounds":[{"id":70,"media":["soft.wav","loud.wav"]}],
                              "events":[{"id":70,"name":"CLAP","do":[{"a":"play","sound":70}]}]})",
                          {{"soft.wav", ClickWav(480, 8192)}, {"loud.wav", ClickWav(480, 24576)}}),
                     bank),
            Result::Success);
  std::set<int> heights;
  for (int tap = 0; tap < 2; ++tap) {
    PostEvent("CLAP");
    // The takes reach 8192 and 24576 of 32768, or 0.25 and 0.75, which become 1 and 3 here. The
    // set ignores which one came first, and two equal takes would leave only one number in it.
    heights.insert(static_cast<int>(std::lround(std::ranges::max(Hear(1024)) * 4)));
  }
  EXPECT_EQ(heights, (std::set{1, 3}));
}

TEST_F(AudioEngineTest, AParameterOfOneObjectLeavesOthersAtTheDefault) {
  SetParameter(kValueOfObject, 8, kGame);
  float value = 0;
  EXPECT_EQ(GetParameter(kValueOfObject, kGame, Scope::Object, value), Result::Success);
  EXPECT_EQ(value, 8);
  // Object 2 was given no value of its own, so it gets the default of 3 from kMeta instead of the
  // 8.
  EXPECT_EQ(GetParameter(kValueOfObject, /*object=*/2, Scope::Object, value), Result::Success);
  EXPECT_EQ(value, 3);
  EXPECT_EQ(GetParameter(999, kGame, Scope::Global, value), Result::UnknownId);
}

TEST_F(AudioEngineTest, DamagedBanksAreRefused) {
  const struct {
    std::string json;
    const char* why;
  } cases[] = {
      {"{", "cut off"},
      {"[]", "of another shape"},
      {R"({"events":[{"id":1,"do":[{"a":"explode"}]}]})", "an action that nobody knows"},
      {R"({"events":[{"id":"one"}]})", "a word for a number"},
      {R"({"sounds":[{"id":1,"media":"none.wav"}]})", "media that is missing"},
      {R"({"sounds":[{"id":1,"media":[]}]})", "a sound without media"},
      {R"({"sounds":[{"id":1,"media":"noise.wav"}]})", "media that is no sound"},
      {R"({"songs":[{"switch":[1,2],"media":"noise.wav"}]})", "a song that is no song"},
      {R"({"songs":[{"switch":[1]}]})", "half a switch"},
      {R"({"songs":[{"switch":[1,2],"parts":{"Game":{"from":5,"to":4}}}]})", "an end before its start"},
      {R"({"events":[{"id":4294967296}]})", "a number that does not fit"},
      {R"({"events":[{"id":1e30}]})", "the same, written otherwise"}};
  BankId bank = 0;
  // The noise is in the bank for every case, so the cases that name it fail because of its content
  // and not because it is absent.
  for (const auto& [json, why] : cases)
    EXPECT_EQ(LoadBank(Bank(json, {{"noise.wav", BytesOf("RIFFnoise and no WAVE at all")}}), bank), Result::BadBank)
        << why;
  EXPECT_EQ(UnloadBank(12345), Result::UnknownId);

  // Damages every byte of a valid bank in turn. The bank must be refused or played, without a crash.
  const std::vector<std::uint8_t> good = Bank(kSong, {{"song.ogg", ClickSong(1)}});
  // After the first 400 bytes, only every 97th is tried.
  for (std::size_t at = 0; at < good.size(); at += at < 400 ? 1 : 97) {
    std::vector<std::uint8_t> damaged = good;
    damaged[at] ^= 0xff;
    // A damaged bank may still be valid, so success is allowed, but it is unloaded so that it does
    // not affect the next round. A bank that is cut short must be refused at any of these lengths.
    if (LoadBank(damaged, bank) == Result::Success) UnloadBank(bank);
    EXPECT_EQ(LoadBank(std::span(good).first(at), bank), Result::BadBank) << "cut at " << at;
  }
}

TEST(AudioBuses, MusicIsHeardThoughItsBusIsOneTooMany) {
  Init({Clock::Manual});
  std::string buses;
  // Twenty buses come first, each with a comma after it, so that "music" can follow as the last
  // one.
  for (int i = 0; i < 20; ++i) buses += Concat(R"({"name":"bus)", i, R"("},)");
  BankId bank = 0;
  ASSERT_EQ(LoadBank(Bank(Concat(R"({"buses":[)", buses, R"({"name":"music"}]})")), bank), Result::Success);
  ASSERT_EQ(LoadBank(Bank(kMeta, {{"tap.wav", ClickWav(480)}, {"loop.wav", ClickWav(480)}}), bank), Result::Success);
  ExpectSongIsHeard();
  Shutdown();
}

// Without Init, as in most tests, the music follows the frames. Its callbacks come before components are updated.
TEST(AudioFrames, TheFrameLoopMovesTheMusic) {
  BankId bank = 0;
  ASSERT_EQ(LoadBank(Bank(kMeta, {{"tap.wav", ClickWav(480)}, {"loop.wav", ClickWav(480)}}), bank), Result::Success);
  PlayingId music = PostEvent("START_MUSIC");
  PostEvent("TO_GAME");
  // Sixty frames of 1/60 second make one second. The tolerance of 1 ms covers the rounding.
  for (int frame = 0; frame < 60; ++frame) FrameLoop::Tick(1 / 60.f);
  int ms = 0;
  ASSERT_EQ(SourcePosition(music, ms), Result::Success);
  EXPECT_NEAR(ms, 1000, 1);
}

TEST(AudioFrames, ASongIsHeardAfterFramesWithoutADisplay) {
  BankId bank = 0;
  ASSERT_EQ(LoadBank(Bank(kMeta, {{"tap.wav", ClickWav(480)}, {"loop.wav", ClickWav(480)}}), bank), Result::Success);
  // Lets a frame pass before Init(), so the song must be heard although the music has already
  // followed the frames.
  FrameLoop::Tick(1 / 60.f);
  Init({Clock::Manual});
  ExpectSongIsHeard();
  Shutdown();
}

// On machines without sound, and when a sound card is removed during a song, the music's time must go on.
TEST(AudioClocks, RealTimeRunsWithAndWithoutADevice) {
  for (const char* driver : {"no such driver", "dummy"}) {
    // Set before Init(), as SDL chooses its driver when audio is opened. A missing driver gives
    // NoDevice, but the music must run all the same.
    setenv("SDL_AUDIODRIVER", driver, 1);
    EXPECT_EQ(Init({Clock::Device}), std::string_view(driver) == "dummy" ? Result::Success : Result::NoDevice);
    BankId bank = 0;
    ASSERT_EQ(LoadBank(Bank(kMeta, {{"tap.wav", ClickWav(480)}, {"loop.wav", ClickWav(480)}}), bank), Result::Success);
    PlayingId music = PostEvent("START_MUSIC");
    PostEvent("TO_GAME");
    int before = 0, ms = 0;
    const auto expectMusicUntil = [&](int end) {
      // Waits up to 3000 times 20 ms, a minute, for a busy machine, and ends as soon as the
      // position is reached. On the way, the position may stand but must not go back.
      for (int i = 0; i < 3'000 && ms < end; ++i) {
        std::this_thread::sleep_for(std::chrono::milliseconds(20));
        PumpCallbacks();
        SourcePosition(music, ms);
        EXPECT_GE(ms, std::exchange(before, ms));
      }
      EXPECT_GE(ms, end) << driver;
    };
    expectMusicUntil(100);
    for (const char* next : {"dummy", "no such driver"}) {  // after the loss there is another device, or none
      setenv("SDL_AUDIODRIVER", next, 1);
      SDL_Event removal{};
      removal.type = SDL_AUDIODEVICEREMOVED;
      // The id of the open device is not known here, so a removal is sent for each id from 1 to 9.
      for (Uint32 device = 1; device < 10; ++device) {
        removal.adevice.which = device;
        SDL_PushEvent(&removal);
      }
      expectMusicUntil(ms + 100);
    }
    FrameLoop::Pause(true);
    bool goesOn = true;
    // Tries for about two seconds to find 40 ms in which the position stands still. One such pause
    // is enough.
    for (int i = 0; i < 50 && goesOn; ++i) {  // on a busy machine, the last block can come late
      SourcePosition(music, before);
      std::this_thread::sleep_for(std::chrono::milliseconds(40));
      SourcePosition(music, ms);
      goesOn = ms != before;
    }
    EXPECT_FALSE(goesOn) << "the app is in the background";
    Shutdown();
  }
  // The variable belongs to the whole process, so it is removed for the tests that follow.
  unsetenv("SDL_AUDIODRIVER");
}

}  // namespace engine::audio
