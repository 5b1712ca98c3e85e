#pragma once
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

#include "../model/Schema.h"

using Json = nlohmann::ordered_json;

// Reads the game's content as people write it. Each database has a folder: the files content/GameConfig/*.json contain
// its tables and settings, in any number of files. Besides plain JSON, they may contain
//   "Currency": "coins"         for a reference: the name of the row. The game stores a number instead
//   "scoreType": "APLUS"        for an enumeration
//   "_type": "CurrencyReward…"  for a record of a family, without its namespace
//   "_repeat": {"every": 604800000, "times": 52}   for a row with "startTime" and "endTime": repeats the row this
//                               often, each time later by "every"; a field named by
//                               "counting" goes up by one each time
//   // comments
// Every name is checked against the model. An unknown field, a wrong value or a missing row is reported with its file,
// line and path. Texts in the fields "…Txt" are ids of LangConfig, too.
class ContentSources {
 public:
  explicit ContentSources(const Schema& schema) : schema(schema) {}

  // Reads the folders in content/ that have the name of a database. The files in `amendments` change and extend them,
  // as content/served/README.md describes.
  void ReadFolder(const std::filesystem::path& folder, const std::filesystem::path& amendments = {});
  // Adds rows that a tool creates from other sources, such as the songs.
  void Add(const std::string& database, const Json& tables, const std::string& from);
  // Everything that was added, as it was written.
  struct Part {
    std::string database;
    Json tables;
    std::string from;
  };
  const std::vector<Part>& Parts() const { return parts; }
  // Keeps only the names of the rows, so that other content can refer to them.
  void ForgetContent();

  // Returns a setting as the game stores it. References are numbers, named "Currency_id".
  Json Setting(const std::string& database, const std::string& name) const;
  // Removes the row of a table that was added last, and returns it in the same form. Other rows can still refer to it.
  Json TakeLastRow(const std::string& database, const std::string& table);
  bool HasRow(const std::string& database, const std::string& table, const std::string& name) const;

  // Returns the databases in the game's JSON format, by their names. They are only complete if there are no mistakes.
  std::map<std::string, Json> Finish();
  std::vector<std::string> mistakes;
  std::map<std::string, std::string> pictures;  // each picture's address, and a place that names it
  // Returns the file and line of a row whose id is a text. `table` is such as "LangConfig.translations".
  std::string LineOfRow(const std::string& table, const std::string& id) const;

  static std::uint32_t NumberOf(const std::string& name);  // returns the id for a row's name

 private:
  struct Spot;  // the position of a value in the sources
  struct Reference {
    std::string table, id, place;
  };
  void AddToSetting(Json& whole, const Json& more, const Spot& spot);
  void CheckGrades();
  void CheckStars();
  Json Translate(const Json& value, const Record& record, const Spot& spot);
  Json TranslateValue(const Json& value, const Field& field, const Spot& spot);
  Json TranslateElement(const Json& value, const Field& field, const Spot& spot);
  Json Id(const Json& value, const std::string& type, const Spot& spot);
  void Complain(const Spot& spot, const std::string& what);
  void Complain(const std::string& place, const std::string& what);

  const Schema& schema;
  std::vector<Part> parts;
  std::map<std::string, Json> databases;
  std::map<std::string, std::string> rows;  // "GameConfig.Currencies 1234", and the row's file and line
  std::vector<Reference> references;
  std::vector<std::pair<Json, std::string>> currencyRewards;  // each reward's currency, and the reward's place
  std::set<std::string> toldPlaces;                           // places of mistakes, without the indexes of lists
};

// Reads a file of the content, and remembers the lines of its objects. `shown` is the file's name in messages.
Json ReadWithLines(const std::filesystem::path& path, const std::string& shown);
std::string PlaceOf(const Json& object);  // "content/songs/catalogue.json: line 12"

const Record* DatabaseCalled(const Schema& schema, const std::string& name);  // null: there is none
// Returns the record's field, which can also be one of its family's. Null: it has no such field.
const Field* FieldCalled(const Record& record, const std::string& name);
// Returns the kind of a family that an object names in "_type", or the family itself.
const Record& KindOf(const Json& object, const Record& declared);
