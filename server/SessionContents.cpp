#include "SessionContents.h"

#include "data/ChecksumCalculator.h"

namespace lumaro::server {

namespace fs = std::filesystem;

SessionContents::SessionContents(const fs::path& contentFolder, const fs::path& dataFolder, Sessions& sessions)
    : folder(dataFolder / "contents"), newest(Copy(contentFolder)) {
  std::set<std::string> needed{newest};
  for (const auto& [ticket, session] : sessions.All()) needed.insert(session.contentName);
  for (const fs::path& copy : std::vector<fs::path>(fs::directory_iterator(folder), fs::directory_iterator()))
    if (!needed.contains(copy.filename())) remove_all(copy);
  Use(newest);
}

// Returns the copy's name, which is the checksum of its files. The same content has the same name at every start.
std::string SessionContents::Copy(const fs::path& contentFolder) const {
  std::map<fs::path, Bytes> files;
  const auto add = [&](const fs::path& from, const fs::path& to, std::string_view begin) {
    if (!exists(from)) return;
    for (const fs::path& file : fs::directory_iterator(from))
      if (file.extension() == ".bytes" && file.filename().string().starts_with(begin))
        files[to / file.filename()] = ReadFile(file).value();
  };
  const fs::path servedFolder = contentFolder / "../served";
  add(contentFolder / "resources", "content/resources", "");  // the databases
  add(contentFolder / "resources/Managed", "content/resources/Managed", "notes_");
  add(servedFolder / "resources", "served/resources", "");
  add(servedFolder / "assets", "served/assets", "notes_");
  if (files.empty()) throw Error(Concat("There is no content in ", contentFolder.string()));
  std::string checksums;
  for (const auto& [file, bytes] : files)
    checksums += Concat(file.string(), " ", ChecksumCalculator::Calc(bytes), "\n");
  const std::string name = ChecksumCalculator::Calc(Bytes(checksums.begin(), checksums.end()));

  for (const auto& [file, bytes] : files) {
    const fs::path copy = folder / name / file;
    if (ReadFile(copy) == bytes) continue;  // otherwise it is missing, or was damaged by a power cut
    create_directories(copy.parent_path());
    WriteFile(copy, bytes);
  }
  return name;
}

void SessionContents::SetWebAddress(const std::string& address) {
  webAddress = address;
  Newest().SetWebAddress(address);
}

Bytes SessionContents::During(const std::string& name, const std::function<Bytes()>& serve) {
  const struct Afterwards {
    SessionContents& contents;
    ~Afterwards() { contents.Use(contents.newest); }
  } afterwards{*this};
  if (byName.contains(name) || exists(folder / name)) Use(name);
  return serve();
}

// Exchanges the databases of the default root, in which the rules look up every row.
void SessionContents::Use(const std::string& name) {
  if (name == current) return;
  if (!current.empty()) byName[current].databases = DefaultRoot().GetDbs();
  current = name;
  Loaded& wanted = byName[name];
  for (const auto& database : wanted.databases) DefaultRoot().Register(*database);
  if (!wanted.content) wanted.content = std::make_unique<Content>(folder / name / "content", webAddress);
}

}  // namespace lumaro::server
