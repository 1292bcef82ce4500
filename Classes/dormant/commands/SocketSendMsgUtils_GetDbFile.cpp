/*
 * Sends the local version as command 1201 and joins both outcomes in one callback: a reply comes
 * with code 0, a failure with an empty file and the error's code.
 */
#include "dormant/commands/SocketSendMsgUtils_GetDbFile.h"

using namespace NetModelSpace;

void SocketSendMsgUtils_GetDbFile::sendMsg_GetDbFile(const std::string& name, int localDBVersion, const OnFile& done) {
    GetDbFile_c2s request;
    request.localDBVersion = localDBVersion;
    sendMsg<GetDbFile_s2c>(
        "1201", name, request,
        [done](const GetDbFile_s2c& file) {
            if (done) done(true, file, 0);
        },
        [done](const std::string&, BasicDetail_errorModel error) {
            if (done) done(false, {}, error.code);
        });
}
