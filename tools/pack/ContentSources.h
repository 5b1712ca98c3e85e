#pragma once
#include <filesystem>
#include <map>
#include <nlohmann/json.hpp>
#include <set>
#include <string>
#include <vector>

#include "../model/Schema.h"

using Json = nlohmann::ordered_json;

// The game's content as people write it, one folder for each database: content/GameConfig/*.json holds its tables and
// settings, in as many files as reads well. They may say
//   "Currency": "coins"         for a reference: the name of the row, where the game keeps a number made from it
//   "scoreType": "APLUS"        for an enumeration
//   "_type": "CurrencyReward…"  for a record of a family, without its namespace
//   "_repeat": {"every": 604800000, "times": 52}   for a row with "startTime" and "endTime": so many, each that much
//   later
//                               with "counting": "seasonNumber" that field goes up by one each time
//   // remarks
// Every name is checked against the model: an unknown field, a wrong value or a row that is not there is a mistake,
// told with the file and the way to it.
class ContentSources {
 public:
  explicit ContentSources(const Schema& schema) : schema(schema) {}

  // Reads the folders in content/ that are named after a database. Those in `amendments` change and extend them, as
  // content/served/README.md describes.
  void ReadFolder(const std::filesystem::path& folder, const std::filesystem::path& amendments = {});
  // Rows that a tool makes from other sources, such as the songs from their scores.
  void Add(const std::string& database, const Json& tables, const std::string& from);

  // What was said so far, as the game stores it: references by number, named "Currency_id".
  Json Setting(const std::string& database, const std::string& name) const;

  // The databases in the game's own JSON form, by their names. Only whole when there are no mistakes.
  std::map<std::string, Json> Finish();
  std::vector<std::string> mistakes;

  static std::uint32_t NumberOf(const std::string& name);  // the id that stands for a row's name

 private:
  struct Spot;  // where in the sources something stands
  struct Reference {
    std::string table, id, place;
  };
  const Record* DatabaseCalled(const std::string& name) const;
  void AddToSetting(Json& whole, const Json& more, const Spot& spot);
  Json Translate(const Json& value, const Record& record, const Spot& spot);
  Json TranslateValue(const Json& value, const Field& field, const Spot& spot);
  Json TranslateElement(const Json& value, const Field& field, const Spot& spot);
  Json Id(const Json& value, const std::string& type, const Spot& spot);
  void Complain(const Spot& spot, const std::string& what);

  const Schema& schema;
  std::map<std::string, Json> databases;
  std::set<std::string> rows;  // "GameConfig.Currencies coins"
  std::vector<Reference> references;
};
