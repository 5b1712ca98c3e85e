/*
 * Cuts the loaded content down to what one edition uses. Process waits for the main configuration
 * and asks the environment variable, and Strip does the work. Strip first collects the beatmaps in
 * use from the full tables, then empties the song tables of the rest, then the tables whose rows
 * are judged by the remaining songs, and the texts last. Each step relies on the ones before it,
 * so the order must be kept. Removed rows are logged one by one, with a count for each table.
 */
#include "logic/editions/VantorContentStripper.h"

#include <iostream>
#include <regex>

#include "data/DrovikVisitor.h"
#include "data/References.h"
#include "logic/editions/ClientBeatmapUsageData.h"
#include "model/beatmapsconfig.h"
#include "model/config/game.h"
#include "model/config/milestones.h"
#include "model/musickitconfig.h"
#include "model/sharedlang.h"
#include "model/songconfig.h"

namespace lumaro::logic {

namespace {

using config::SongTemplate;
using sharedlang::LangConfig, sharedlang::Translation;
using Ids = std::unordered_set<std::string>;

void Log(std::string_view line) { std::cout << line << '\n'; }

// Without textOf, only the type of the rows is reported.
template <class T>
void StripWithExpression(Table<T>& table, auto shouldKeep, std::function<std::string(const T&)> textOf = {}) {
  // The pointers hold the kept rows while the table is cleared and filled again, and their order
  // is preserved. Rows to be removed are logged while they are still in the table.
  std::vector<Ptr<T>> kept;
  for (T& row : table) {
    if (shouldKeep(row)) kept.emplace_back(&row);
    else if (textOf) Log(Concat("Removed ", T::info.ShortName(), ": ", textOf(row)));
    else Log(Concat("Removed ", T::info.name));
  }
  Log(Concat("Removed ", table.size() - kept.size(), " ", T::info.name));
  // When nothing goes, the table is not touched, but the line with a count of 0 has been logged.
  if (kept.size() == table.size()) return;
  table.Clear();
  for (auto& row : kept) table.Add(row);
}

// Makes texts such as "Song [11] n11". The function keeps just the pointer to the kind, so pass a
// literal or another string that outlives it.
template <class T>
std::function<std::string(const T&)> Labelled(const char* kind) {
  return [kind](const T& row) { return Concat(kind, " [", row.id, "] ", row.idLabel); };
}

// Keeps only rows that the remaining songs refer to.
template <class T>
void StripUnused(Table<T>& table, const Table<SongTemplate>& songs, T* (SongTemplate::*rowOf)() const,
                 std::function<std::string(const T&)> textOf) {
  // Rows are compared by address. A song without such a row adds a null, which equals no row's
  // address. Call this after the songs are stripped, or the rows of removed songs would count as
  // used.
  std::unordered_set<const T*> used;
  for (SongTemplate& song : songs) used.insert((song.*rowOf)());
  StripWithExpression<T>(table, [&](const T& row) { return used.contains(&row); }, textOf);
}

// Finds the titles and artists of removed songs, unless a remaining song has the same text.
void AddSongTexts(const SongConfig& songs, const std::vector<Ptr<SongTemplate>>& songsBefore, Ids& unused) {
  // Removed songs can't be found in the table any more, so the earlier list supplies them, and a
  // failed lookup by id marks a song as removed.
  for (auto& song : songsBefore) {
    if (songs.GetSongById(song->id)) continue;
    unused.insert(song->SongTitleLoc_id);
    unused.insert(song->SongArtistLoc_id);
  }
  // Takes back what is still needed. If song 11 goes and song 10 stays, and both have the text
  // "artist", the first loop adds it and this one drops it.
  for (SongTemplate& song : songs.Songs) {
    unused.erase(song.SongTitleLoc_id);
    unused.erase(song.SongArtistLoc_id);
  }
  unused.erase("");
}

// Finds texts whose ids follow a pattern, and that nothing refers to. They belong to other editions.
void AddPatternTexts(const LangConfig& texts, DrovikRoot& root, Ids& unused) {
  // Static, so the expressions are built once. The first two may match anywhere in an id and need
  // a number after the last hyphen: "campaign-LoadingTip-7" fits, "LoadingTip-intro" does not. The
  // third must match from the start, in upper or lower case.
  static const std::regex patterns[] = {
      std::regex(R"((\w+-)?LoadingTip(-\w+)*-\d+)"), std::regex(R"((\w+-)?songArtist(-\w+)*-trivia-\d+)"),
      std::regex("^tavrin-.+", std::regex::icase)};
  Ids used;
  // A text is used if the visit of another database reaches it. The language database is left out
  // because it holds every text itself and would mark them all as used. As the other tables are
  // stripped by now, rows already removed from them no longer keep a text.
  for (auto& database : root.GetDbs())
    if (&database->Type() != &LangConfig::info && &database->Type() != &beatmapsconfig::BeatmapsConfig::info)
      DrovikVisitor::VisitAllObjects(*database, [&](ProtoItem& record) {
        if (auto* text = As<Translation>(&record)) used.insert(text->id);
      });
  for (const Translation& text : texts.translations)
    if (!used.contains(text.id) && std::any_of(std::begin(patterns), std::end(patterns), [&](auto& pattern) {
          return std::regex_search(text.id, pattern);
        }))
      unused.insert(text.id);
}

void StripTexts(DrovikRoot& root, const SongConfig& songs, const std::vector<Ptr<SongTemplate>>& songsBefore) {
  auto* texts = root.GetDb<LangConfig>();
  // Ends only the work on texts. Strip goes on and still clears the notes.
  if (!texts) return Log("Lang config not loaded. skipping lang stripping.");
  Ids unused;
  AddSongTexts(songs, songsBefore, unused);
  AddPatternTexts(*texts, root, unused);
  StripWithExpression<Translation>(
      texts->translations, [&](const Translation& text) { return !unused.contains(text.id); },
      [](const Translation& text) {
        return Concat("Lang [", text.id, "]: ", text.translations.empty() ? "" : text.translations[0].value);
      });
}

}  // namespace

bool VantorContentStripper::HasStrippingEnabledEnvironmentVariable() {
  const char* value = std::getenv(ENV_STRIPPING_ENABLED_FLAG_STR);
  // The whole value must be the word, so " TRUE " counts and "1" does not. An unset variable means
  // no.
  return value && std::regex_match(value, std::regex(R"(\s*true\s*)", std::regex::icase));
}

void VantorContentStripper::Process(DrovikDatabase& database) {
  // Types are told apart by the address of their info object. As only the main configuration
  // passes, a loop over the databases strips a root once.
  if (&database.Type() != &GameConfig::info) return;
  if (HasStrippingEnabledEnvironmentVariable()) return Strip(database.Root());
  // An unset variable is shown as an empty text between the quotes.
  const char* value = std::getenv(ENV_STRIPPING_ENABLED_FLAG_STR);
  Log(Concat("Skipped stripping because Environment variable STRIPPING_ENABLED says '", value ? value : "", "'."));
}

void VantorContentStripper::Strip(DrovikRoot& root) {
  Log("Performing content strip...");
  // The root must hold the main configuration, as it is used without a test. Process ensures this
  // by starting from that very database.
  auto& game = *root.GetDb<GameConfig>();
  auto& songs = static_cast<SongConfig&>(DatabaseFor(game, SongConfig::info));
  config::GameSKU* edition = game.SongConfigSettings ? game.SongConfigSettings->gameSku() : nullptr;
  auto isOfEdition = [edition = Ptr(edition)](std::uint32_t ofRow) {
    return Matches(edition.get(), ofRow);
  };  // a copy, because its row may be removed

  // Must run before anything is removed, because it reads the full tables. Calibration beatmaps
  // are not in this collection and are added below, or their songs would be lost.
  auto used = ClientBeatmapUsageData::CreateWithUsage().PopulateWithAllBeatmapsInGame(game, songs);
  BeatmapUsageData calibration = GetAllCalibrationBeatmaps(game, songs);
  for (BeatmapTemplate* beatmap : calibration.Beatmaps()) used.AddBeatmap(beatmap);

  if (const auto* highest = game.StarMilestoneConfig ? game.StarMilestoneConfig->maxVisibleRank() : nullptr)
    StripWithExpression<config::StarMilestoneTemplate>(
        game.StarMilestones,
        [most = highest->starsRequired](auto& milestone) { return milestone.starsRequired <= most; });

  // Holds on to the songs that are about to go, because StripTexts needs their text ids later.
  std::vector<Ptr<SongTemplate>> songsBefore;
  for (SongTemplate& song : songs.Songs) songsBefore.emplace_back(&song);
  StripWithExpression(songs.GameSKUs, [&](auto& row) { return isOfEdition(row.id); }, Labelled<config::GameSKU>("Sku"));
  StripWithExpression(
      songs.SongTags, [&](auto& row) { return isOfEdition(row.sku_id); }, Labelled<config::SongTag>("SongTag"));
  // Songs go by use and not by edition directly, so that a song stays exactly when a collected
  // beatmap brought it in.
  StripWithExpression(songs.Songs, [&](auto& row) { return used.HasSongId(row.id); }, Labelled<SongTemplate>("Song"));
  StripWithExpression(
      songs.Beatmaps, [&](auto& row) { return used.HasBeatmap(&row); }, Labelled<BeatmapTemplate>("Beatmap"));
  StripWithExpression(
      songs.BeatmapVariants, [&](auto& row) { return used.HasBeatmapVariantId(row.id); },
      Labelled<config::BeatmapVariant>("BeatmapVariant"));
  // From here on the remaining songs decide, so songs.Songs must have its final content.
  StripUnused(songs.SongMetas, songs.Songs, &SongTemplate::SongMeta, Labelled<config::SongMetaTemplate>("SongMeta"));
  StripUnused<config::SongArtistTemplate>(songs.SongArtists, songs.Songs, &SongTemplate::artist, [](auto& row) {
    return Concat("SongArtist [", row.id, "]");
  });
  if (auto* music = root.GetDb<musickitconfig::MusicKitConfig>())  // not every edition has a music library
    StripUnused<musickitconfig::SongDataTemplate>(
        music->SongData, songs.Songs, &SongTemplate::MusicKitData,
        [](auto& row) { return Concat("MusicKitData [", row.id, "]"); });
  StripTexts(root, songs, songsBefore);

  // These notes are only for the people who manage the rights.
  for (SongTemplate& song : songs.Songs) song.LegalAttribution.clear();
  // The groups stay, and just their comments are emptied.
  for (config::SongBanGroup& group : songs.BanGroups) group.comment.clear();
}

}  // namespace lumaro::logic
