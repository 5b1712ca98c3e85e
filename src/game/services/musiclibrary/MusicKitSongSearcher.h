#pragma once
#include "data/Ptr.h"
#include "game/services/musiclibrary/MusicKitResults.h"
#include "model/config/songs.fwd.h"
#include "model/songconfig.fwd.h"

namespace lumaro::musickit {

class IMusicKitAPI;

struct SongSearcher_SearchResults {
  std::vector<Song> Songs;
  std::string Error;
  bool Success() const { return Error.empty(); }
  bool HasSongs() const { return !Songs.empty(); }
};

struct SongSearcher_SongForStorefrontForISRC {
  std::string ISRC, StorefrontId;
  std::vector<Song> Songs;
};
struct SongSearcher_SongInAllStorefrontsForISRC {
  std::string ISRC;
  // Contains only storefronts where the song was found.
  OrderedMap<std::string, SongSearcher_SongForStorefrontForISRC> SongByStorefronts;
};
struct SongSearcher_SongInAllStorefrontsForGameSong {
  Ptr<config::SongTemplate> SongTemplate;
  SongSearcher_SongInAllStorefrontsForISRC SongInAllStorefronts;
  bool AllAnswered = true;  // false: a search has failed, so the song may exist in more storefronts
};
struct SongSearcher_AllSongsInAllStorefronts {
  OrderedMap<std::uint32_t, SongSearcher_SongInAllStorefrontsForGameSong> SongInAllStorefrontBySongId;
};
struct SongSearcher_AllSongsInAllStorefronts_Progress {
  float OverallProgress = 0;  // from 0 to 1
};

// Finds the game's songs in the service's catalogue by their ISRC. The searches run one after the other.
class MusicKitSongSearcher final : public Object {
 public:
  using Songs = std::vector<Ptr<config::SongTemplate>>;
  using Result = SongSearcher_AllSongsInAllStorefronts;
  using ProgressCallback = Callback<SongSearcher_AllSongsInAllStorefronts_Progress>;

  explicit MusicKitSongSearcher(Ref<IMusicKitAPI> api) : api(std::move(api)) {}

  Task<SongSearcher_SearchResults> SearchByISRCCoroutine(std::string isrc, std::string storefrontId);
  Task<SongSearcher_SearchResults> SearchByISRCCoroutine(std::string isrc);  // in the player's own storefront
  // Without storefronts, it searches all of them. It ends early if the sign-in fails.
  Task<Result> SearchGameSongsInAllStorefronts(
      Songs songs, std::vector<Storefront> storefronts, ProgressCallback onProgress = {});
  Task<Result> SearchAllGameSongsInAllStorefronts(
      std::vector<Storefront> storefronts, ProgressCallback onProgress = {});

 private:
  const Ref<IMusicKitAPI> api;
  Inject<songconfig::SongConfig> songConfig;
};

}  // namespace lumaro::musickit
