// Creates an asset bundle from a folder, and prints its row for the asset catalogue: bundle ID FOLDER OUTPUT_FOLDER
// Assets are named by their path in the folder, "covers/kites.png". With a folder "scenes", it becomes a bundle of
// scenes.
#include <filesystem>
#include <iostream>

#include "BundleFile.h"
#include "core/storage/Files.h"

namespace {

void MakeBundle(const std::string& id, const std::filesystem::path& folder, const std::filesystem::path& output) {
  std::vector<std::filesystem::path> files;
  for (const auto& each : std::filesystem::recursive_directory_iterator(folder))
    if (each.is_regular_file()) files.push_back(each.path());
  std::sort(files.begin(), files.end());  // so that the same folder gives the same bundle on every machine
  engine::PackWriter writer;
  if (std::filesystem::exists(folder / "scenes")) writer.SetHoldsScenes();
  for (const auto& file : files)
    writer.Add(file.lexically_relative(folder).generic_string(), "", "", core::ReadFile(file).value());

  const BundleFile bundle = BundleFile::Write(id, writer, output);
  std::cout << core::Concat("{\"id\": \"", id, "\", \"Hash\": \"", bundle.hash, "\", \"CRC\": ", bundle.crc,
                            ", \"SizeInBytes\": ", bundle.size, "}\n");
}

}  // namespace

int main(int count, char** words) {
  if (count != 4) {
    std::cerr << "usage: bundle ID FOLDER OUTPUT_FOLDER\n";
    return 2;
  }
  try {
    MakeBundle(words[1], words[2], words[3]);
  } catch (const std::exception& error) {
    std::cerr << "bundle: " << error.what() << '\n';
    return 1;
  }
}
