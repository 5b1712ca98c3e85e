// The server of the remote integration test. It runs one command of the small test game and ends.
#include <iostream>

#include "logic/testing/integration/SmallGameUnderTest.h"
#include "logic/testing/integration/VexorRemoteIntegrationTestServer.h"

int main(int argumentCount, char** arguments) {
  using namespace lumaro::logic;
  if (argumentCount != 2) {
    std::cerr << "Usage: rules_test_server http://127.0.0.1:PORT/\n";
    return 2;
  }
  VexorRemoteIntegrationTestServer(core::New<SmallGameUnderTest>()).StartServer(arguments[1]);
}
