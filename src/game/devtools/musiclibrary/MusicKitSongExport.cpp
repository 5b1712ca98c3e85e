/*
 * Converts search results to lines of text and such lines back to records. Writing goes through
 * ExportLines and LineOf, which cleans each field with FieldOf so that Split can separate the line
 * again. Reading goes through ImportListFromFile, which drops lines that are too short or name an
 * unknown song; ImportDataFromFile then removes repetitions.
 */
#include "game/devtools/musiclibrary/MusicKitSongExport.h"

#include "core/storage/Files.h"
#include "core/text/ParseNumber.h"
#include "engine/app/Application.h"
#include "game/devtools/musiclibrary/ExportFolder.h"
#include "model/config/songs.h"
#include "model/songconfig.h"

namespace lumaro {

static constexpr std::string_view kBetweenFields = "||";

// The text after the last separator is always added, even if it is empty. "a||b||" gives "a", "b"
// and "", and an empty text gives one empty part.
static std::vector<std::string> Split(std::string_view text, std::string_view separator) {
  std::vector<std::string> parts;
  for (std::size_t end; (end = text.find(separator)) != text.npos; text.remove_prefix(end + separator.size()))
    parts.emplace_back(text.substr(0, end));
  parts.emplace_back(text);
  return parts;
}

// Removes characters that would start a new field or a new line. The names come from the music service.
static std::string FieldOf(std::string_view text) {
  std::string field;
  for (const char letter : text) {
    // A bar at the start or end would merge with the separator next to it, and two in a row would
    // be read as one. "|a||b|" becomes "a|b".
    if (letter == '|' && (field.empty() || field.back() == '|')) continue;
    field += letter == '\n' || letter == '\r' ? ' ' : letter;
  }
  if (field.ends_with('|')) field.pop_back();
  return field;
}

static std::string LineOf(std::initializer_list<std::string_view> fields) {
  std::string line;
  for (std::string_view field : fields) line += Concat(FieldOf(field), kBetweenFields);
  // Each field adds a separator, so the last one is cut off. This needs at least one field.
  line.resize(line.size() - kBetweenFields.size());
  return line;
}

MusicKitSongExportedCSVData::MusicKitSongExportedCSVData(
    const std::vector<std::string>& fields, const songconfig::SongConfig& songs) {
  // The order here must match the order of the fields in ExportString. A short list leaves the
  // remaining texts empty.
  std::string* const texts[] = {&SongTemplateId, &StorefrontId, &AppleSongId, &URL, &Name, &Artist};
  for (std::size_t i = 0; i < std::min(fields.size(), std::size(texts)); ++i) *texts[i] = fields[i];
  if (fields.size() > std::size(texts))
    URLStatus = EnumParse<URLStatusType>(fields[std::size(texts)]).value_or(URLStatusType::Unknown);
  if (const std::optional<std::uint32_t> id = ParseNumber<std::uint32_t>(SongTemplateId))
    SongTemplate = songs.GetSongById(*id);
}

std::string MusicKitSongExportedCSVData::ExportString() const {
  return LineOf({SongTemplateId, StorefrontId, AppleSongId, URL, Name, Artist, EnumName(URLStatus)});
}

std::vector<MusicKitSongExportedCSVData> MusicKitSongExportedCSVData::ImportListFromFile(
    const std::string& path, const songconfig::SongConfig& songs) {
  // The status is optional, so six fields are enough. The line of a song that the service lacks
  // also has six, "7||||||||||", and is kept.
  constexpr std::size_t kFewestFields = 6;
  const std::optional<Bytes> bytes = ReadFile(path);
  if (!bytes) return {};
  std::vector<MusicKitSongExportedCSVData> records;
  // A file that ends with a line end gives an empty last line, which the field count drops.
  for (const std::string& line : Split({reinterpret_cast<const char*>(bytes->data()), bytes->size()}, "\n")) {
    const std::vector<std::string> fields = Split(line, kBetweenFields);
    if (fields.size() < kFewestFields) continue;
    MusicKitSongExportedCSVData record(fields, songs);
    if (record.SongTemplate) records.push_back(std::move(record));
  }
  return records;
}

MusicKitSongExportedCSVDataImportResult MusicKitSongExportedCSVDataImportResult::ImportDataFromFile(
    const std::string& path, const songconfig::SongConfig& songs) {
  MusicKitSongExportedCSVDataImportResult result;
  auto records = MusicKitSongExportedCSVData::ImportListFromFile(path, songs);
  // Going backwards meets the last of several equal lines first, and the earlier ones are skipped.
  // With lines A1, B, A2 the list becomes A2, B, and the reversal below restores the file's order:
  // B, A2.
  for (auto record = records.rbegin(); record != records.rend(); ++record) {
    auto& known = result.SongDataByMusicKitSongIdByStorefrontBySongId[record->SongTemplateId][record->StorefrontId];
    if (known.contains(record->AppleSongId)) continue;
    known[record->AppleSongId] = *record;
    result.SongData.push_back(*record);
  }
  std::ranges::reverse(result.SongData);
  return result;
}

std::string ExportLines(const musickit::SongSearcher_AllSongsInAllStorefronts& found, bool withMissingSongs) {
  std::string lines;
  for (const auto& [songId, song] : found.SongInAllStorefrontBySongId) {
    if (!song.AllAnswered) continue;
    const std::string id = Concat(songId);
    // If the length has not changed after the loops, no storefront had the song.
    const std::size_t before = lines.size();
    for (const auto& [storefrontId, there] : song.SongInAllStorefronts.SongByStorefronts)
      for (const musickit::Song& each : there.Songs) {
        const auto attributes = each.attributes.value_or(musickit::Song::Attributes());
        lines += LineOf({id, storefrontId, each.id, attributes.url, attributes.name, attributes.artistName}) + "\n";
      }
    if (lines.size() == before && withMissingSongs) lines += LineOf({id, "", "", "", "", ""}) + "\n";
  }
  return lines;
}

void Export(const musickit::SongSearcher_AllSongsInAllStorefronts& found, const std::string& path) {
  const Bytes earlier = ReadFile(path).value_or(Bytes());
  std::string text(earlier.begin(), earlier.end());
  // Without this, the first new line would be joined to an earlier last line that has no line end.
  if (!text.empty() && !text.ends_with('\n')) text += '\n';
  WriteTextFile(path, text + ExportLines(found, /*withMissingSongs=*/true));
}

Task<> ExportToShareSheet(musickit::SongSearcher_AllSongsInAllStorefronts found) {
  const std::string path = Application::TemporaryCachePath() + "/SongStorefrontData_csv.txt";
  WriteTextFile(path, ExportLines(found, /*withMissingSongs=*/false));
  ExportFolder::Share({path});
  co_await NextFrame();
}

}  // namespace lumaro
