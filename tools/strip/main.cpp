// Removes the content of other editions of the game from a folder of shipped databases: strip FOLDER
#include <filesystem>
#include <iostream>

#include "../pack/WriteDatabases.h"
#include "core/storage/Files.h"
#include "data/ProtoInput.h"
#include "logic/editions/VantorContentStripper.h"
#include "model/all.h"

namespace {

// Gathers the databases in one root, strips them in memory and writes them back to the folder they
// came from.
void Strip(const std::filesystem::path& folder) {
  kestrun::DrovikRoot root;
  for (auto* type : kestrun::AllRecords()) {
    if (type->kind != kestrun::TypeInfo::Database) continue;
    // A type without a file is skipped, so the folder may hold just some of the databases.
    if (auto bytes = core::ReadFile(folder / core::Concat(type->ShortName(), ".bytes")))
      kestrun::FromBytes(*bytes, *type, root);
  }
  // Otherwise a mistyped folder would end as a success.
  if (root.GetDbs().empty()) throw std::runtime_error(core::Concat("There are no databases in ", folder.string()));
  lumaro::logic::VantorContentStripper stripper;
  for (auto& database : root.GetDbs()) stripper.Process(*database);
  // Without the variable the files stay as they were, and the program still returns 0.
  if (stripper.HasStrippingEnabledEnvironmentVariable()) WriteDatabases(root.GetDbs(), folder);
}

}  // namespace

int main(int argc, char** argv) {
  if (argc != 2) {
    std::cerr << "usage: strip FOLDER\n";
    return 2;
  }
  try {
    Strip(argv[1]);
    return 0;
  } catch (const std::exception& error) {
    std::cerr << error.what() << '\n';
    return 1;
  }
}
