#pragma once

#include "server/Commands.h"

namespace server {

// Does what is asked as one change. When it is refused, nothing has changed.
Answer answerNow(Call& call);
// The same for a message with an id, which is done once however often it comes: the answer is kept with the change.
Answer answerOnce(Call& call, int id);

}  // namespace server
