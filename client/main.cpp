#include "client/client.h"

// The working folder is the client folder: archives, data and configuration.
int main(int count, char** arguments) {
    CClient client;
    const bool isStarted = client.Start({arguments + 1, arguments + count});
    if (isStarted) client.Run();
    client.End();
    return isStarted ? 0 : 1;
}
