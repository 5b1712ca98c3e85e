#pragma once
#include "data/Ptr.h"
#include "game/services/musiclibrary/MusicKitSongSearcher.h"

namespace lumaro {

// The file in which the game's songs are noted with their ids in the music service's catalogues. One line for each:
//   SongTemplateId||StorefrontId||AppleSongId||URL||Name||Artist||URLStatus
// The last field may be missing. A song that the service does not have is a line with its id and five empty fields.
struct MusicKitSongExportedCSVData {
  enum class URLStatusType { Unknown, Valid, Invalid };

  MusicKitSongExportedCSVData() = default;
  MusicKitSongExportedCSVData(const std::vector<std::string>& fields, const songconfig::SongConfig& songs);

  std::string SongTemplateId, StorefrontId, AppleSongId, URL, Name, Artist;
  URLStatusType URLStatus = URLStatusType::Unknown;
  Ptr<config::SongTemplate> SongTemplate;  // none: the game has no such song

  std::string ExportString() const;  // one line, without its end

  // The records whose song the game has, in the file's order. A missing file has none.
  static std::vector<MusicKitSongExportedCSVData> ImportListFromFile(
      const std::string& path, const songconfig::SongConfig& songs);
};

// A file without repetitions: of the lines for one song, storefront and catalogue id the last one counts.
struct MusicKitSongExportedCSVDataImportResult {
  std::vector<MusicKitSongExportedCSVData> SongData;
  // by the song's id, the storefront's, and the catalogue's
  OrderedMap<std::string, OrderedMap<std::string, OrderedMap<std::string, MusicKitSongExportedCSVData>>>
      SongDataByMusicKitSongIdByStorefrontBySongId;

  static MusicKitSongExportedCSVDataImportResult ImportDataFromFile(
      const std::string& path, const songconfig::SongConfig& songs);
};

// The lines of what was found, and of songs that the service does not have. A song is left out while a search for it
// has failed: it is to be searched for again.
std::string ExportLines(const musickit::SongSearcher_AllSongsInAllStorefronts& found, bool withMissingSongs);

// Adds those lines to the file.
void Export(const musickit::SongSearcher_AllSongsInAllStorefronts& found, const std::string& path);

// Hands a file with the songs that were found to the share sheet.
Task<> ExportToShareSheet(musickit::SongSearcher_AllSongsInAllStorefronts found);

}  // namespace lumaro
