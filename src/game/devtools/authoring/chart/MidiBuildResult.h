#pragma once

namespace lumaro {

// The mistakes that the author must correct before the notes can be played.
struct MidiBuildResult {
  std::vector<std::string> Errors;

  void AddError(std::string error) { Errors.push_back(std::move(error)); }
  int ErrorLength() const { return static_cast<int>(Errors.size()); }
  bool Success() const { return Errors.empty(); }
  std::string GetErrors() const {
    std::string lines;
    for (const std::string& error : Errors) lines += Concat(lines.empty() ? "" : "\n", error);
    return lines;
  }
};

}  // namespace lumaro
