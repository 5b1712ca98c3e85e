#pragma once
#include <sys/types.h>

#include <cstdio>
#include <memory>

#include "logic/testing/integration/RemoteTestRecords.h"

namespace lumaro::logic {

// One exchange with the server of a remote test. It starts the server's program, if one is named, and ends it again.
class RemoteTestConnection {
 public:
  explicit RemoteTestConnection(VexorRemoteIntegrationTestSettings settings);
  ~RemoteTestConnection();

  VexorRemoteIntegrationTestResponse SendAndGetResponse(const VexorRemoteIntegrationTestRequest& request);

 private:
  struct CloseFile {
    void operator()(std::FILE* file) const { std::fclose(file); }
  };
  using File = std::unique_ptr<std::FILE, CloseFile>;

  std::string Post(const std::string& body) const;

  VexorRemoteIntegrationTestSettings settings;
  pid_t process = 0;
  File output;  // what the program writes
  File errors;
};

}  // namespace lumaro::logic
