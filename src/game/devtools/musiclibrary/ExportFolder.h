#pragma once
#include <string>
#include <vector>

namespace lumaro {

// A folder in the app's data for files that developers want to share from a device.
class ExportFolder {
 public:
  explicit ExportFolder(const char* name) : name(name) {}

  std::string Path() const;
  std::string PathOf(std::string_view fileName) const { return Concat(Path(), "/", fileName); }
  // Writes nothing when the text is empty or the name is unsafe.
  void Write(const std::string& fileName, const std::string& text) const;
  std::vector<std::string> Files() const;  // the paths, sorted by name
  void Clear() const;
  void Share() const;  // shares all files together
  static void Share(const std::vector<std::string>& files);

 private:
  const char* name;
};

}  // namespace lumaro
