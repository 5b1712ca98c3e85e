#include "Score.h"

#include <gtest/gtest.h>

#include <filesystem>
#include <fstream>
#include <regex>
#include <set>
#include <sstream>

#include "Banks.h"
#include "Chart.h"
#include "Harmony.h"
#include "Performance.h"
#include "engine/audio/SoundBank.h"
#include "engine/audio/SoundsForTests.h"

namespace {

Score Written(const std::string& text) {
  std::istringstream in(text);
  return Score::Read(in);
}

constexpr auto kLamp = R"(song  Small Lamp
tempo 120
key   D major
stars 2
preview verse
results verse
track lead lantern melody octave=4
track bass rubber  bass   low=33
track keys keys    chords low=55

section verse 2
  chords D | G
  lead   1---3... | 1'b.......
  bass   1.5.     | 1.8.
  keys   x--- | x---
  normal 1---2.3^. | 1+3.......
  hard   1-~2-~3-^.. | .
section end 1
  hard   2.......
form verse end
)";

}  // namespace

TEST(Charts, SignsBecomeNotes) {
  const Score score = Written(kLamp);
  auto lines = [&](const char* chart) {
    std::string text = ChartText(score, chart, ReadChart(score, chart));
    return text.substr(text.find('\n') + 1);
  };
  EXPECT_EQ(lines("normal"), "0 1 hold 1.5 -\n2 2 tap 0 -\n3 3 flick 0 up\n4 1 tap 0 -\n4 3 tap 0 - star\n");
  EXPECT_EQ(lines("hard"), "0 1 switch 2.5 up 1:2 2:3 2.5:3 star\n8 2 tap 0 -\n");
  EXPECT_EQ(lines("pro"), lines("hard")) << "where it says nothing";
}

TEST(Charts, TheSecondSixteenthOfAPairSwings) {
  const Score score = Written("swing 60\nsection a 1\n  normal 12121212 12121212\nform a");
  std::vector<double> beats;
  for (const ChartNote& note : ReadChart(score, "normal")) beats.push_back(note.Beat());
  ASSERT_EQ(beats.size(), 16u);
  EXPECT_DOUBLE_EQ(beats[1], 0.3);
  EXPECT_DOUBLE_EQ(beats[2], 0.5);
}

TEST(Score, ThePictureFollowsTheForm) {
  const Score score = Written(R"(preview build refrain
section intro 4
  kick@4 x...
section verse 2
  kick x...
section build 1 like verse
section refrain 2
  kick x...
section last 2 like refrain
section end 1 like last
form intro verse build refrain verse build last end)");
  std::string parts;
  const Json song = SongInfo("lamp", score);
  for (const Json& part : song["parts"])
    parts += part["part"].get<std::string>() + std::to_string(part["beat"].get<int>()) + " ";
  EXPECT_EQ(parts, "calm0 verse16 chorus28 verse36 chorus48 chorus56 ");
}

TEST(Score, AWaltzHasThreeBeatsInABar) {
  const Score score = Written(R"(tempo 90
beats 3
key D major
stars 2
preview turn
track keys keys chords low=55
section turn 2
  chords D | G A D
  keys   x-- | xxx
  normal 1.2 | 3...1.
form turn turn)");
  const std::string chart = ChartText(score, "normal", ReadChart(score, "normal"));
  EXPECT_EQ(
      chart.substr(chart.find('\n') + 1),
      "0 1 tap 0 -\n2 2 tap 0 -\n3 3 tap 0 - star\n5 1 tap 0 -\n6 1 tap 0 -\n8 2 tap 0 -\n9 3 tap 0 -\n11 1 tap 0 -\n");
  const std::vector<Note> chords = Perform(score, score.tracks[0]);
  EXPECT_DOUBLE_EQ(chords.back().at, 11 * score.SecondsPerBeat());
  EXPECT_EQ(SongInfo("turn", score)["seconds"], 8);
}

TEST(Performance, TracksReadTheirLines) {
  const Score score = Written(kLamp);
  auto pitches = [&](int track) {
    std::string text;
    for (const Note& note : Perform(score, score.tracks[static_cast<std::size_t>(track)]))
      text += std::to_string(static_cast<int>(note.pitch)) + " ";
    return text;
  };
  EXPECT_EQ(pitches(0), "62 66 73 ") << "D, F sharp, and a flat D an octave up";
  EXPECT_EQ(pitches(1), "38 45 43 55 ") << "root and fifth of D, root and octave of G";
  const std::vector<Note> chords = Perform(score, score.tracks[2]);
  ASSERT_EQ(chords.size(), 8u);
  for (std::size_t voice = 0; voice < 4; ++voice)
    EXPECT_LE(std::abs(chords[voice].pitch - chords[voice + 4].pitch), 3) << "voices move little";
  EXPECT_DOUBLE_EQ(chords[4].at, 2);
}

TEST(Performance, AHeldChordFollowsTheHarmony) {
  const Score score =
      Written("key D major\ntrack glow glow chords low=55\nsection a 2\n  chords D G | G\n  glow x--- | ----\nform a");
  double heard = 0;
  for (const Note& note : Perform(score, score.tracks[0])) {
    heard += note.length;
    for (double at : {0.0, 1.0, 2.0}) {  // seconds
      if (note.at > at || note.at + note.length <= at) continue;
      EXPECT_TRUE(Chord::Read(at < 1 ? "D" : "G", 0).Has(static_cast<int>(note.pitch)))
          << note.pitch << " sounds after " << at << " s";
    }
  }
  EXPECT_DOUBLE_EQ(heard, 4 * 4) << "all four voices, to the end";
  const std::vector<Note> notes = Perform(score, score.tracks[0]);
  EXPECT_TRUE(std::any_of(notes.begin(), notes.end(), [](const Note& note) { return note.length == 4; }))
      << "the note D belongs to both chords, and is struck once";
}

TEST(Scores, AMistakeIsToldWithItsPlace) {
  const struct {
    const char* text;
    const char* mistake;
  } cases[] = {
      {"tempo 120\ntrack kick kick hits loud", "line 2: expected name=value, found 'loud'"},
      {"tempo 120\ntrack kick kick hits loud=high", "line 2: 'high' is no number"},
      {"tempo 120\ntrack kick kick hits loud=-25,5", "line 2: '-25,5' is no number"},
      {"room big", "line 1: 'big' is no number"},
      {"section a 1 like b", "line 1: there is no section 'b'"},
      {"section a\n", "line 1: a section needs a name and its bars"},
      {"track lead bell melody\nsection a 1\n  laed@1 5", "line 3: there is no track 'laed@1'"},
      {"papres moss", "line 1: a song has no 'papres'"},
      {"tempo 110", "line 1: 720000 / tempo must be whole, as with 96, 100, 120 or 128"},
      {"section a 1\n  normal 1.4.", "line 2: there are only the lanes 1 to 3"},
      {"track kick kick hits\nsection a 2\n  kick@x X", "line 3: 'x' is no number"},
      {"track kick kick hits\nsection a 2\n  kick@3 X", "line 3: the section has no bar 3"},
      {"section a 2\n  lead 5-6-5-3- 5-6-7---", "line 2: a | is missing in '5-6-5-3- 5-6-7---'"},
      {"section a 4\n  chords D | G A | D", "line 2: 3 bars in a section of 4: a | may be missing"},
      {"section a 1\n  lead 5 | 6", "line 2: 2 bars in a section of 1"}};
  for (const auto& [text, mistake] : cases) {
    try {
      Written(text);
      ADD_FAILURE() << text;
    } catch (const std::exception& error) {
      EXPECT_STREQ(error.what(), mistake);
    }
  }
  EXPECT_NO_THROW(Written("tempo 112.5\nsection a 2\n  lead 5'-7 2'--6-5-----..")) << "a space may stand within a bar";
  EXPECT_THROW(Written("section a 1\n  lead 1234567\nform a").Find("a").ReadLine("lead"), std::runtime_error)
      << "seven steps do not share a bar";
  EXPECT_THROW(Chord::Read("Hm7", 0), std::runtime_error);
}

// The engine must be able to read the written banks.
TEST(Banks, TheEngineReadsThem) {
  std::istringstream text(R"(bank init
bus music in=master gain=-3
param IsMusicPlayingRtpc drive=musicPlaying
meter bass bus=music from=80 to=180
bank music
trigger PreholdFlowExit GameplayFlowEnter : part Game unless=Game,Results
event Nap : pause reason=1
event Nap : stop tap
event Nap : mute bus=music
level Crowd bus=music from=1200 to=8000 quiet=-21 loud=-12
bank sounds
trigger TapInteraction : play tap gain=-7 bus=sfx voices=6 above=Crowd
event Rain : play tap gain=-20 bus=sfx loop=yes)");
  const Banks banks = Banks::Read(text);
  const std::vector<std::uint8_t> wav = {
      'R', 'I',  'F',  'F', 0, 0, 0,    0, 'W', 'A', 'V', 'E', 'f', 'm', 't', ' ', 16,  0, 0, 0, 1, 0, 1,
      0,   0x80, 0xbb, 0,   0, 0, 0x77, 1, 0,   2,   0,   16,  0,   'd', 'a', 't', 'a', 2, 0, 0, 0, 0, 64};
  auto files = banks.Files({{"tap", wav}});
  auto readBank = [](const std::vector<std::uint8_t>& bytes) {
    return engine::audio::SoundBank::Read(std::make_shared<const std::vector<std::uint8_t>>(bytes));
  };
  for (const auto& [name, bytes] : files) {
    const engine::audio::ReadBank read = readBank(bytes);
    EXPECT_TRUE(read.content) << name << ": " << read.error;
  }
  const auto music = readBank(files["music"]).content;
  ASSERT_EQ(music->events.size(), 3u);
  EXPECT_EQ(music->events[1].id, banks.AudioConfig()["AudioEvents"][1]["soundEvent"]["eventId"]);
  EXPECT_EQ(music->events[1].actions[0].unless, (std::vector{engine::audio::Part::Game, engine::audio::Part::Results}));
  EXPECT_EQ(music->events[2].actions[0].pause, 1);
  const auto sounds = readBank(files["sounds"]).content;
  ASSERT_EQ(sounds->sounds.size(), 2u);
  EXPECT_NE(sounds->sounds[0].gain, sounds->sounds[1].gain);
  EXPECT_EQ(sounds->events[0].actions[0].id, sounds->sounds[0].id);
  EXPECT_EQ(sounds->sounds[0].above.param, music->meters.at(0).param);
  EXPECT_EQ(sounds->events[1].actions[0].id, sounds->sounds[1].id) << "one sound, but each event has its own loudness";
  EXPECT_EQ(music->events[2].actions.at(1).id, sounds->sounds[1].id) << "a loop is stopped by its name";
  EXPECT_EQ(music->events[2].actions.at(2).bus, "music");
  EXPECT_EQ(banks.GameConfig()["Audio"]["TapInteraction"], "TapInteraction");
  EXPECT_THROW(banks.Files({}), std::runtime_error) << "an event plays what nobody has written";
}

TEST(Banks, AnExcerptMayHaveSeveralSections) {
  const struct {
    const char* preview;
    int fromMs, toMs, startMs;
  } cases[] = {{"chorus", 4000, 8000, 4000}, {"chorus verse", 4000, 10000, 8000}, {"verse chorus", 2000, 8000, 4000}};
  for (const auto& [preview, fromMs, toMs, startMs] : cases) {
    const Score score = Written(
        std::string("tempo 120\nkey D major\nresults verse\npreview ") + preview +
        "\nsection intro 1\nsection verse 1\nsection chorus 2\nsection last 2 like chorus\n  lift 2" +
        "\nform intro verse chorus verse chorus last");
    const auto read = engine::audio::SoundBank::Read(
        std::make_shared<const std::vector<std::uint8_t>>(SongBank("lamp", score, engine::audio::ClickSong(1))));
    ASSERT_TRUE(read.content) << read.error;
    const auto& heard = read.content->songs.at(0).parts[static_cast<std::size_t>(engine::audio::Part::Preview)];
    EXPECT_EQ(heard.fromMs, fromMs) << preview;
    EXPECT_EQ(heard.toMs, toMs) << preview;
    EXPECT_EQ(heard.startMs, startMs) << preview;
    const auto& keys = read.content->songs.at(0).keyChanges;
    ASSERT_EQ(keys.size(), 1u);
    EXPECT_EQ(keys[0].key, 2) << "the last chorus is a tone higher";
    EXPECT_NEAR(keys[0].atMs, 14000, 200);
  }
}

namespace {

std::string TextOf(const std::filesystem::path& path) {
  std::ifstream file(path);
  return std::string(std::istreambuf_iterator<char>(file), {});
}

// Adds all texts in quotation marks.
void AddQuoted(const std::string& json, std::set<std::string>& names) {
  for (std::size_t start = json.find('"'); start != std::string::npos; start = json.find('"', start)) {
    const std::size_t end = json.find('"', start + 1);
    if (end == std::string::npos) return;
    names.insert(json.substr(start + 1, end - start - 1));
    start = end + 1;
  }
}

// Adds all names that follow "->", "::" or a point, and begin with a capital.
void AddMembers(const std::string& code, std::set<std::string>& names) {
  const auto inName = [&](std::size_t at) {
    return at < code.size() && (std::isalnum(static_cast<unsigned char>(code[at])) || code[at] == '_');
  };
  for (std::size_t at = code.find_first_of(">:."); at != std::string::npos; at = code.find_first_of(">:.", at)) {
    const std::size_t start = ++at;
    if (at == code.size() || !std::isupper(static_cast<unsigned char>(code[at]))) continue;
    while (inName(at)) ++at;
    names.insert(code.substr(start, at - start));
  }
}

}  // namespace

TEST(Scores, TheExampleInTheReadmeIsASong) {
  const std::string readme =
      TextOf(std::filesystem::canonical("/proc/self/exe").parent_path() / "../../content/songs/README.md");
  const std::size_t start = readme.find("```\n") + 4;
  const Score score = Written(readme.substr(start, readme.find("```", start) - start));
  EXPECT_EQ(SongInfo("lamp", score)["seconds"], 24);
  EXPECT_FALSE(ReadChart(score, "normal").empty());
}

// A trigger without a line in events.txt makes no sound, and nobody would notice.
TEST(Banks, EveryTriggerOfTheGameIsDecided) {
  namespace fs = std::filesystem;
  const fs::path root = fs::canonical("/proc/self/exe").parent_path() / "../..";
  std::set<std::string> posted;
  for (const auto& entry : fs::recursive_directory_iterator(root / "src/game")) {
    const std::string file = entry.path().filename();
    const bool isCode = file.ends_with(".cpp") || file.ends_with(".h");
    if (isCode && !file.ends_with("Test.cpp") && !file.ends_with("ForTests.h"))
      AddMembers(TextOf(entry.path()), posted);
  }
  for (const auto& entry : fs::recursive_directory_iterator(root / "content/resources"))
    if (entry.path().extension() == ".json") AddQuoted(TextOf(entry.path()), posted);
  std::ifstream events(root / "content/sounds/events.txt");
  const Banks banks = Banks::Read(events);
  const Json audible = banks.GameConfig()["Audio"];
  int triggers = 0;
  std::istringstream model(TextOf(root / "model/config/sounds.model"));
  for (std::string line; std::getline(model, line);) {
    std::string number, trigger, kind, table;
    std::istringstream(line) >> number >> trigger >> kind >> table;
    if (table != "AudioConfig.AudioTriggers") continue;
    ++triggers;
    EXPECT_EQ(int(audible.contains(trigger)) + int(banks.Silent().contains(trigger)), int(posted.contains(trigger)))
        << trigger << ": if the game posts it, it needs a sound or a place in the list of silent ones, but not both";
  }
  EXPECT_GT(triggers, 100);
}

// An unknown name makes no sound either.
TEST(Banks, EverySoundThatATemplateNamesExists) {
  namespace fs = std::filesystem;
  const fs::path root = fs::canonical("/proc/self/exe").parent_path() / "../..";
  std::ifstream events(root / "content/sounds/events.txt");
  std::set<std::string> known;
  const Json config = Banks::Read(events).AudioConfig();
  for (const Json& event : config["AudioEvents"]) known.insert(event["id"]);
  const std::regex named(R"re("(\w*[aA]udio(Event|Trigger|EventId|TriggerId))": "(\w+)")re");
  int found = 0;
  for (const auto& entry : fs::recursive_directory_iterator(root / "content/resources")) {
    const std::string text = entry.is_regular_file() ? TextOf(entry.path()) : "";
    for (std::sregex_iterator match(text.begin(), text.end(), named), end; match != end; ++match, ++found)
      EXPECT_TRUE(known.contains((*match)[3])) << entry.path() << ": " << match->str();
  }
  EXPECT_GT(found, 8);
}
