/*
 * Turns the JSON of the web API into plain structs and describes the bodies of requests in the
 * same way. Each struct names its JSON members in its Json alias, and a member left out there
 * takes no part in the conversion. Response wraps a list of one kind of record, and ReadResponse
 * fills it from text. Nested objects in the answers are mostly std::optional, so an absent object
 * differs from one with empty members, and code must test it before reading.
 */
#pragma once
#include "engine/assets/JsonRecord.h"

// The answers of the music service's web API, and the data that is sent to it. Members have the same names as in its
// JSON. Missing members keep their defaults, and unknown ones are ignored.
namespace lumaro::musickit {

// The shop of the music service in one country.
struct Storefront {
  struct StorefrontAttributes {
    std::string defaultLanguageTag, name;
    std::vector<std::string> supportedLanguageTags;
    using Json = JsonMembers<&StorefrontAttributes::defaultLanguageTag, &StorefrontAttributes::name,
                             &StorefrontAttributes::supportedLanguageTags>;
  };
  std::string href, id, type;
  // Without attributes, Name() gives its fallback text, while id and href can still be used.
  std::optional<StorefrontAttributes> attributes;
  using Json = JsonMembers<&Storefront::href, &Storefront::id, &Storefront::type, &Storefront::attributes>;

  std::string Name() const;  // "Unknown Name" if it has none
  std::string ToString() const;
};

// A song in the service's catalogue.
struct Song {
  // Strings and numbers here are not optional, so an empty string or a zero may also mean that the
  // answer lacked the member.
  struct Attributes {
    struct Artwork {
      std::string bgColor;
      std::int32_t height = 0;
      std::string textColor1, textColor2, textColor3, textColor4, url;
      std::int32_t width = 0;
      using Json = JsonMembers<&Artwork::bgColor, &Artwork::height, &Artwork::textColor1, &Artwork::textColor2,
                               &Artwork::textColor3, &Artwork::textColor4, &Artwork::url, &Artwork::width>;
    };
    struct PlayParams {
      std::string id, kind;
      using Json = JsonMembers<&PlayParams::id, &PlayParams::kind>;
    };
    struct Preview {
      std::string url;
      using Json = JsonMembers<&Preview::url>;
    };
    std::optional<Artwork> artwork;
    std::string albumName, artistName, composerName;
    std::int32_t discNumber = 0;
    std::int64_t durationInMillis = 0;
    std::vector<std::string> genreNames;
    // Track::ISRC() hands on this isrc if the track has none of its own, even if it is empty.
    std::string isrc, name, releaseDate;
    std::int32_t trackNumber = 0;
    std::string url;
    std::optional<PlayParams> playParams;
    std::vector<Preview> previews;
    using Json =
        JsonMembers<&Attributes::artwork, &Attributes::albumName, &Attributes::artistName, &Attributes::composerName,
                    &Attributes::discNumber, &Attributes::durationInMillis, &Attributes::genreNames, &Attributes::isrc,
                    &Attributes::name, &Attributes::releaseDate, &Attributes::trackNumber, &Attributes::url,
                    &Attributes::playParams, &Attributes::previews>;
  };
  // Albums and artists are only references with a path, an id and a type. Their names to show are
  // in Attributes, as albumName and artistName.
  struct Relationships {
    struct Album {
      std::string href, id, type;
      using Json = JsonMembers<&Album::href, &Album::id, &Album::type>;
    };
    struct Artist {
      std::string href, id, type;
      using Json = JsonMembers<&Artist::href, &Artist::id, &Artist::type>;
    };
    struct Albums {
      std::vector<Album> data;
      std::string href;
      using Json = JsonMembers<&Albums::data, &Albums::href>;
    };
    struct Artists {
      std::vector<Artist> data;
      std::string href;
      using Json = JsonMembers<&Artists::data, &Artists::href>;
    };
    std::optional<Albums> albums;
    std::optional<Artists> artists;
    using Json = JsonMembers<&Relationships::albums, &Relationships::artists>;
  };
  std::string id, type, href;
  std::optional<Attributes> attributes;
  std::optional<Relationships> relationships;
  using Json = JsonMembers<&Song::id, &Song::type, &Song::href, &Song::attributes, &Song::relationships>;
};

// A song in a player's own playlist.
struct Track {
  // Similar to Song::Attributes but a type of its own, with other members, such as hasLyrics, and
  // without previews. A change to one does not reach the other.
  struct Attributes {
    struct Artwork {
      std::int32_t width = 0, height = 0;
      std::string url;
      using Json = JsonMembers<&Artwork::width, &Artwork::height, &Artwork::url>;
    };
    struct PlayParams {
      std::string id, kind;
      bool isLibrary = false, reporting = false;
      // CatalogId() prefers this value. If it is empty, the songs in relationships->catalog are
      // searched.
      std::string catalogId;
      using Json = JsonMembers<&PlayParams::id, &PlayParams::kind, &PlayParams::isLibrary, &PlayParams::reporting,
                               &PlayParams::catalogId>;
    };
    std::optional<Artwork> artwork;
    std::string artistName;
    std::int32_t discNumber = 0;
    std::vector<std::string> genreNames;
    std::int64_t durationInMillis = 0;
    std::string releaseDate, name;
    bool hasLyrics = false;
    std::string albumName;
    std::optional<PlayParams> playParams;
    std::int32_t trackNumber = 0;
    // The first choice of ISRC(). If it is empty, the first catalogue song is asked.
    std::string isrc;
    using Json =
        JsonMembers<&Attributes::artwork, &Attributes::artistName, &Attributes::discNumber, &Attributes::genreNames,
                    &Attributes::durationInMillis, &Attributes::releaseDate, &Attributes::name, &Attributes::hasLyrics,
                    &Attributes::albumName, &Attributes::playParams, &Attributes::trackNumber, &Attributes::isrc>;
  };
  struct TrackRelationships {
    struct TrackCatalog {
      // Can hold several songs or none. CatalogId() goes through them until it finds an id, but
      // ISRC() stops at the first.
      std::vector<Song> data;
      using Json = JsonMembers<&TrackCatalog::data>;
    };
    std::optional<TrackCatalog> catalog;
    using Json = JsonMembers<&TrackRelationships::catalog>;
  };
  // This id is never used as a substitute in CatalogId(), so an empty result there does not mean
  // that the track has no id.
  std::string id, type, href;
  std::optional<Attributes> attributes;
  std::optional<TrackRelationships> relationships;
  using Json = JsonMembers<&Track::id, &Track::type, &Track::href, &Track::attributes, &Track::relationships>;

  // Empty if neither the track nor the catalogue's song has a name.
  std::string Name() const;
  // Comes from the track's own attributes, and is empty without them.
  std::string ArtistName() const;
  // Empty if neither the play parameters nor a catalogue song has an id, so test the result before
  // using it in a request.
  std::string CatalogId() const;
  // Empty if no ISRC is known. MusicKitSongSearcher answers a search for an empty ISRC with an
  // error.
  std::string ISRC() const;
};

// A playlist in the player's library.
struct Playlist {
  struct Attributes {
    struct PlaylistPlayParams {
      std::string id, kind;
      bool isLibrary = false;
      using Json = JsonMembers<&PlaylistPlayParams::id, &PlaylistPlayParams::kind, &PlaylistPlayParams::isLibrary>;
    };
    bool hasCatalog = false;
    std::optional<PlaylistPlayParams> playParams;
    // Keeps the value of a default DateTime if the answer has no date.
    DateTime dateAdded;
    // False also if the attributes came without this member. CanEdit() gives true only if this is
    // true or the attributes are missing as a whole.
    bool canEdit = false;
    std::string name;
    using Json = JsonMembers<&Attributes::hasCatalog, &Attributes::playParams, &Attributes::dateAdded,
                             &Attributes::canEdit, &Attributes::name>;
  };
  struct PlaylistRelationships {
    struct Tracks {
      struct Meta {
        // The total that the answer states, which can differ from the number of tracks in data.
        // Playlist::TrackCount() does not use it.
        std::int32_t total = 0;
        using Json = JsonMembers<&Meta::total>;
      };
      std::string href;
      // The tracks of this page only. While next is not empty, the playlist has more of them.
      std::vector<Track> data;
      std::optional<Meta> meta;
      std::string next;  // the path of the next page; empty on the last one
      using Json = JsonMembers<&Tracks::href, &Tracks::data, &Tracks::meta, &Tracks::next>;
    };
    std::optional<Tracks> tracks;
    using Json = JsonMembers<&PlaylistRelationships::tracks>;
  };
  std::string id, type, href;
  std::optional<Attributes> attributes;
  std::optional<PlaylistRelationships> relationships;
  using Json =
      JsonMembers<&Playlist::id, &Playlist::type, &Playlist::href, &Playlist::attributes, &Playlist::relationships>;

  std::string Name() const;
  // The reference points into this playlist or to a shared empty list. Do not keep it after the
  // playlist is gone or its relationships have changed.
  const std::vector<Track>& Tracks() const;  // empty if the answer has no tracks
  // Counts the tracks that are loaded, not those that exist: with a total of 250 and a first page
  // of 100, it returns 100.
  int TrackCount() const { return static_cast<int>(Tracks().size()); }
  // A playlist without attributes counts as editable, since nothing in the answer forbids it. With
  // attributes, canEdit decides.
  bool CanEdit() const { return !attributes || attributes->canEdit; }
  std::string ToString() const;
};

// The code and status are text, so compare them with strings, not with numbers.
struct Error {
  struct Source {
    std::string parameter;
    using Json = JsonMembers<&Source::parameter>;
  };
  std::string code, details, id;
  std::optional<Source> source;
  std::string status, title;
  using Json = JsonMembers<&Error::code, &Error::details, &Error::id, &Error::source, &Error::status, &Error::title>;
};

// One answer of the web API.
template <class T>
struct Response {
  // Here the total lies in the meta of the whole answer. For the tracks inside a playlist,
  // Tracks::Meta has its own.
  struct ReponseData {
    std::int32_t total = 0;
    using Json = JsonMembers<&ReponseData::total>;
  };
  std::vector<T> data;
  std::string next;  // the path of the next page; empty on the last one
  std::optional<Error> errors;
  std::optional<ReponseData> meta;
  // Not listed in Json, so it is never taken from a member of the answer, even from one with this
  // name.
  std::string jsonResult;  // the text of the answer
  using Json = JsonMembers<&Response::data, &Response::next, &Response::errors, &Response::meta>;
};

// ---- Requests

struct LibraryPlaylistCreationRequest {
  struct Attributes {
    std::string description, name;
    using Json = JsonMembers<&Attributes::description, &Attributes::name>;
  };
  // Not optional, unlike the attributes in the answers: a request has this part even if both texts
  // are empty.
  Attributes attributes;
  using Json = JsonMembers<&LibraryPlaylistCreationRequest::attributes>;
};

struct LibraryPlaylistRequestTrack {
  std::string id, type;
  using Json = JsonMembers<&LibraryPlaylistRequestTrack::id, &LibraryPlaylistRequestTrack::type>;
};
// The tracks are a list, so one request can carry several. Each entry needs its own type beside
// the id.
struct LibraryPlaylistTracksRequest {
  std::vector<LibraryPlaylistRequestTrack> data;
  using Json = JsonMembers<&LibraryPlaylistTracksRequest::data>;
};

// Returns nullopt if the text is not a JSON object, or is nested too deeply. `whyNot` then receives the reason. A
// member of an unexpected type keeps its default.
template <class T> std::optional<Response<T>> ReadResponse(const std::string& text, std::string* whyNot = nullptr);

}  // namespace lumaro::musickit
