#include "game/LaunchOptions.h"

#include <pwd.h>
#include <unistd.h>

#include <charconv>
#include <cstdlib>
#include <filesystem>

#include "core/text/Ascii.h"

namespace lumaro {

namespace {

using Value = const std::string&;

void TakeSize(LaunchOptions& options, Value size) {
  const char* end = size.data() + size.size();
  auto [between, noWidth] = std::from_chars(size.data(), end, options.width);
  const bool hasWidth = noWidth == std::errc() && between != end && *between == 'x';
  auto [rest, noHeight] = std::from_chars(hasWidth ? between + 1 : end, end, options.height);
  if (!hasWidth || noHeight != std::errc() || rest != end || options.width < 1 || options.height < 1)
    throw Error("A size looks like 540x960");
}

void TakeStartupType(LaunchOptions& options, Value name) {
  options.startupType = EnumParse<AppConfig::AppStartupType>(name);
  if (!options.startupType) throw Error(Concat("There is no start-up type '", name, "'. ./play --help lists them."));
}

void TakeMusicLibrary(LaunchOptions& options, Value name) {
  using State = ScriptedMusicLibrary::State;
  for (State state : {State::Undetermined, State::Denied, State::Eligible, State::Subscribed})
    if (EqualButForCase(EnumName(state), name)) options.musicLibrary = state;
  if (options.musicLibrary == State::Missing)
    throw Error(Concat("A music library is never '", name, "'. ./play --help lists its states."));
}

void TakePlace(LaunchOptions& options, Value name) {
  options.thoroughPlace = EnumParse<ThoroughPlayer::Place>(name);
  if (!options.thoroughPlace) throw Error(Concat("There is no place '", name, "' to tap everything"));
  options.headless = options.skipsIntro = options.skipsTutorials = true;
  // Cheats bring a player to the other places.
  if (options.thoroughPlace != ThoroughPlayer::Place::New) options.app.isDebugBuild = true;
}

// Any option of the robot also starts the robot.
Robot::Wishes& RobotOf(LaunchOptions& options) {
  if (!options.robot) options.robot.emplace();
  return *options.robot;
}

double NumberFrom(Value text, double least, double most) {
  char* end = nullptr;
  const double number = std::strtod(text.c_str(), &end);
  if (text.empty() || *end || !(number >= least && number <= most))
    throw Error(Concat("'", text, "' is no number from ", least, " to ", most));
  return number;
}

// One option of the command line. Its value is the next word: --size 540x960. A value in brackets is optional.
struct Option {
  std::string_view name;
  std::string_view value;
  std::string_view help;
  void (*take)(LaunchOptions& options, Value value);
};

const Option kForPlayers[] = {
    {"--size", "WxH", "the window's size in pixels; on a scaled desktop, it is larger", &TakeSize},
    {"--data", "DIR", "the folder for the player's data",
     [](LaunchOptions& options, Value folder) { options.app.dataFolder = folder; }},
    {"--endpoint", "HOST:PORT", "plays online, with the server at this address",
     [](LaunchOptions& options, Value address) { options.endPoint = address; }},
    {"--help", "", "shows this list",
     [](LaunchOptions& options, Value) { options.mode = LaunchOptions::Mode::PrintHelp; }},
};

const Option kForTesters[] = {
    {"--robot", "", "an automatic player plays one song and quits; --shots saves pictures of the screens",
     [](LaunchOptions& options, Value) { RobotOf(options); }},
    {"--song", "LABEL", "the song that the robot plays, such as kites",
     [](LaunchOptions& options, Value label) { RobotOf(options).song = label; }},
    {"--accuracy", "0..1", "how well the robot plays",
     [](LaunchOptions& options, Value number) { RobotOf(options).accuracy = NumberFrom(number, 0, 1); }},
    {"--buy", "", "the robot buys gems instead of playing a song",
     [](LaunchOptions& options, Value) { RobotOf(options).buysGems = true; }},
    {"--thumbs", "", "the robot plays as on a touch screen: it opens the calibration and starts with two thumbs",
     [](LaunchOptions& options, Value) { RobotOf(options).twoThumbs = true; }},
    {"--walk", "STEPS", "the careless player plays at random, without a window, until the first fault (tools/walk)",
     [](LaunchOptions& options, Value number) {
       options.walkSteps = static_cast<int>(NumberFrom(number, 1, 1e9));
       options.headless = true;
     }},
    {"--trouble", "KIND", "what the careless player meets far more often: Outages of the server, or a wrong Clock",
     [](LaunchOptions& options, Value kind) {
       const auto known = EnumParse<CarelessPlayer::Trouble>(kind);
       if (!known) throw Error(Concat("--trouble needs Outages or Clock, not '", kind, "'"));
       options.trouble = *known;
     }},
    {"--next-content", "DIR",
     "after half of a walk, the game goes on with the content of this folder (tools/vary-content)",
     [](LaunchOptions& options, Value folder) { options.nextContentFolder = folder; }},
    {"--tap-all", "PLACE",
     "taps every control: of New, Middle or Rich players, in a Song, on Results, in Popups, in the Overlay, and in the "
     "Console",
     &TakePlace},
    {"--looks", "FILE", "with --tap-all, writes down how everything looks after each tap (tools/looks)",
     [](LaunchOptions& options, Value file) { options.lookFile = file; }},
    {"--seed", "N", "with the same number, an automatic player makes the same mistakes",
     [](LaunchOptions& options, Value number) { options.seed = static_cast<int>(NumberFrom(number, 0, 1e9)); }},
    {"--headless", "", "plays without a window, as fast as possible",
     [](LaunchOptions& options, Value) { options.headless = true; }},
    {"--date", "YYYY-MM-DD", "plays as if it were noon (UTC) of that day; without --data, on a copy of your game",
     [](LaunchOptions& options, Value day) { options.date = day; }},
    {"--skip-intro", "", "a new player starts on the home screen, without the questionnaire and the first song",
     [](LaunchOptions& options, Value) { options.skipsIntro = true; }},
    {"--skip-tutorials", "", "no tutorial is triggered, and so no news appears",
     [](LaunchOptions& options, Value) { options.skipsTutorials = true; }},
    {"--deeplink", "JSON", "starts as if the player had followed this link",
     [](LaunchOptions& options, Value link) { options.deepLink = link; }},
    {"--music-library", "STATE", "a music library on this device: undetermined, denied, eligible or subscribed",
     &TakeMusicLibrary},
    {"--sign-in", "NAME", "this device has a made-up Google account of that name, for a server on this machine",
     [](LaunchOptions& options, Value name) { options.signInName = name; }},
    {"--controls", "HOST:PORT",
     "the local server's web port: it has the page for account recovery, and cuts the careless player's connection",
     [](LaunchOptions& options, Value address) { options.serverControls = address; }},
};

const Option kForAuthors[] = {
    {"--stage", "[NAME]",
     "shows one widget or screen alone. Space runs its next step, Enter all. NAME: a stage or a class",
     [](LaunchOptions& options, Value name) {
       options.stage = name;
       options.mode = LaunchOptions::Mode::ShowStage;
     }},
    {"--shots", "DIR", "saves a picture of each stage; with --stage only of that one, also after each step",
     [](LaunchOptions& options, Value folder) { options.pictureFolder = folder; }},
    {"--content", "DIR", "the folder with the game's content",
     [](LaunchOptions& options, Value folder) { options.app.contentFolder = folder; }},
    {"--start", "TYPE",
     "Default, SongList, Beatmapping, MostlyOffline or Marketing; with --developer also Performance or AutoPlay",
     &TakeStartupType},
    {"--workstation", "HOST:PORT", "where --start Beatmapping waits for the workstation; 127.0.0.1:8090 if left out",
     [](LaunchOptions& options, Value address) { options.workstation = address; }},
    {"--developer", "", "with the developers' tools and cheats",
     [](LaunchOptions& options, Value) { options.app.isDebugBuild = true; }},
    {"--remote-control", "[HOST:PORT]",
     "with --developer, lets tools start the automatic player; 127.0.0.1:9999 if left out",
     [](LaunchOptions& options, Value address) { options.remoteControl = address; }},
};

const struct {
  std::string_view title;
  std::span<const Option> options;
} kGroups[] = {{"To play", kForPlayers},
               {"To test: an automatic player gets a new game of its own, unless --data names one", kForTesters},
               {"To write songs, screens and tools", kForAuthors}};

const Option& Find(Value word) {
  for (const auto& group : kGroups)
    for (const Option& option : group.options)
      if (option.name == word) return option;
  throw Error(Concat("There is no option '", word, "'. ./play --help lists them."));
}

ApplicationInfo ThisApplication() {
  ApplicationInfo app;
  app.productName = "Lumaro";
  app.companyName = "Kestrun";
  app.identifier = "com.kestrungames.lumaro";
  app.version = AppConfig::APP_VERSION;
  app.contentFolder = (std::filesystem::canonical("/proc/self/exe").parent_path() / "content").string();
  return app;
}

// HOME can be missing, for example in a service or a container.
std::string HomeFolder() {
  const char* home = std::getenv("HOME");
  if (home && *home) return home;
  const passwd* user = getpwuid(getuid());
  if (user && *user->pw_dir) return user->pw_dir;
  throw Error("HOME is not set, and this user has no home folder. Name a folder for the player's data: --data DIR");
}

// A game that connects to a developer's server has its own data folder.
std::string DefaultDataFolder(const LaunchOptions& options) {
  const char* name = options.endPoint.empty() ? "/lumaro" : "/lumaro-local";
  const char* data = std::getenv("XDG_DATA_HOME");
  if (data && *data) return Concat(data, name);
  return Concat(HomeFolder(), "/.local/share", name);
}

}  // namespace

LaunchOptions LaunchOptions::Read(const std::vector<std::string>& words) {
  LaunchOptions options;
  options.app = ThisApplication();
  for (std::size_t i = 0; i < words.size(); ++i) {
    const Option& option = Find(words[i]);
    const bool valueFollows = !option.value.empty() && i + 1 < words.size() && !words[i + 1].starts_with("--");
    const bool needsValue = !option.value.empty() && !option.value.starts_with('[');
    if (needsValue && !valueFollows) throw Error(Concat(option.name, " needs a value: ", option.value));
    option.take(options, valueFollows ? words[++i] : "");
  }
  if (options.mode == Mode::PrintHelp) return options;

  if (options.robot) options.mode = Mode::PlayGame;
  else if (!options.pictureFolder.empty()) options.mode = Mode::SaveStagePictures;
  if (options.mode == Mode::PlayGame && options.IsPlayedByAPerson() && options.app.dataFolder.empty())
    (options.date.empty() ? options.app.dataFolder : options.copiedDataFolder) = DefaultDataFolder(options);
  return options;
}

std::string LaunchOptions::Help() {
  constexpr std::size_t kColumn = 24;  // where the explanations begin
  std::string help = "./play [OPTION]...\n";
  for (const auto& group : kGroups) {
    help += Concat("\n", group.title, "\n");
    for (const Option& option : group.options) {
      std::string left = Concat("  ", option.name, " ", option.value);
      if (left.size() < kColumn) left.resize(kColumn, ' ');
      else left += "\n" + std::string(kColumn, ' ');
      help += Concat(left, option.help, "\n");
    }
  }
  return help;
}

}  // namespace lumaro
