/*
 * Reads names, ids and tracks out of the records and copes with the optional parts that an answer
 * may lack. The accessors test the optional parents before they read a member, and fall back to a
 * default text, an empty string or an empty list. The id and ISRC of a track have a second source,
 * the catalogue songs that came with it.
 */
#include "game/services/musiclibrary/MusicKitRecords.h"

#include "game/services/musiclibrary/MusicKitResults.h"

namespace lumaro::musickit {

std::string Storefront::Name() const {
  return attributes && !attributes->name.empty() ? attributes->name : "Unknown Name";
}

std::string Storefront::ToString() const {
  const std::string language = attributes ? attributes->defaultLanguageTag : "No Attributes";
  return Concat("[ StoreFront id:", id, " type:", type, " defaultLanguageTag:", language, " href:", href, " ]");
}

std::string Track::Name() const { return attributes ? attributes->name : ""; }
std::string Track::ArtistName() const { return attributes ? attributes->artistName : ""; }

// Returns a reference into the track, or to one shared empty list, so callers can loop without a
// null check. It must not outlive the track.
static const std::vector<Song>& CatalogueSongs(const Track& track) {
  static const std::vector<Song> none;
  return track.relationships && track.relationships->catalog ? track.relationships->catalog->data : none;
}

// The track's own play parameters win. With an empty catalogId and catalogue songs whose ids are
// "" and "42", the result is "42".
std::string Track::CatalogId() const {
  if (attributes && attributes->playParams && !attributes->playParams->catalogId.empty())
    return attributes->playParams->catalogId;
  for (const Song& song : CatalogueSongs(*this))
    if (!song.id.empty()) return song.id;
  return {};
}

std::string Track::ISRC() const {
  if (attributes && !attributes->isrc.empty()) return attributes->isrc;
  // Unlike CatalogId, this looks at the first catalogue song only, even if a later one has an
  // ISRC.
  const std::vector<Song>& songs = CatalogueSongs(*this);
  return !songs.empty() && songs.front().attributes ? songs.front().attributes->isrc : "";
}

std::string Playlist::Name() const { return attributes ? attributes->name : ""; }

const std::vector<Track>& Playlist::Tracks() const {
  static const std::vector<Track> none;
  return relationships && relationships->tracks ? relationships->tracks->data : none;
}

std::string Playlist::ToString() const {
  const std::string name = attributes ? attributes->name : "No Attributes";
  std::string text =
      Concat("[ Playlist id:", id, " type:", type, " name:", name, " href:", href, " tracks:", TrackCount(), " ]");
  int index = 0;
  for (const Track& track : Tracks())
    text += Concat("\nTrack ", index++, " - ", track.Name(), " : ", track.ArtistName());
  return text;
}

bool MusicKitUtils::IsPlainId(std::string_view id) { return !id.empty() && id != "." && id != ".."; }

bool MusicKitUtils::IsTokenValid(const std::optional<MusicKitTokenData>& tokenData, DateTime currentTime) {
  // The comparison is strict: at the moment of Expiry itself the token is no longer valid.
  return tokenData && !tokenData->Token.empty() && currentTime < tokenData->Expiry;
}

}  // namespace lumaro::musickit
