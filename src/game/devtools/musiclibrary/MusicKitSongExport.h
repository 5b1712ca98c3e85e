#pragma once
#include "data/Ptr.h"
#include "game/services/musiclibrary/MusicKitSongSearcher.h"

namespace lumaro {

// A file that lists the ids of the game's songs in the catalogues of the music service. Each line is one song in one
// storefront:
//   SongTemplateId||StorefrontId||AppleSongId||URL||Name||Artist||URLStatus
// The last field is optional. If the service does not have a song, its line has the song's id and five empty fields.
struct MusicKitSongExportedCSVData {
  enum class URLStatusType { Unknown, Valid, Invalid };

  MusicKitSongExportedCSVData() = default;
  MusicKitSongExportedCSVData(const std::vector<std::string>& fields, const songconfig::SongConfig& songs);

  std::string SongTemplateId, StorefrontId, AppleSongId, URL, Name, Artist;
  URLStatusType URLStatus = URLStatusType::Unknown;
  Ptr<config::SongTemplate> SongTemplate;  // null: the game has no such song

  std::string ExportString() const;  // one line without a line end

  // Reads the lines of all songs that the game has, in the order of the file. Returns an empty list when there is no
  // file.
  static std::vector<MusicKitSongExportedCSVData> ImportListFromFile(
      const std::string& path, const songconfig::SongConfig& songs);
};

// The content of such a file without repetitions. If a song, storefront and catalogue id appear together several times,
// the last line is used.
struct MusicKitSongExportedCSVDataImportResult {
  std::vector<MusicKitSongExportedCSVData> SongData;
  // The keys are the song's id, the storefront's id and the catalogue's id.
  OrderedMap<std::string, OrderedMap<std::string, OrderedMap<std::string, MusicKitSongExportedCSVData>>>
      SongDataByMusicKitSongIdByStorefrontBySongId;

  static MusicKitSongExportedCSVDataImportResult ImportDataFromFile(
      const std::string& path, const songconfig::SongConfig& songs);
};

// Returns the lines for the songs that were found, and optionally for songs that the service does not have. Songs for
// which a search has failed get no line, so that the next export searches for them again.
std::string ExportLines(const musickit::SongSearcher_AllSongsInAllStorefronts& found, bool withMissingSongs);

// Appends these lines to the file.
void Export(const musickit::SongSearcher_AllSongsInAllStorefronts& found, const std::string& path);

// Opens the share sheet with a file of the songs that were found.
Task<> ExportToShareSheet(musickit::SongSearcher_AllSongsInAllStorefronts found);

}  // namespace lumaro
