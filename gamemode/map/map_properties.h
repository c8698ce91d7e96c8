// What the server tells of a map ends with the stay there: on the next one it tells only what there is.
#pragma once

void ForgetMapProperties();
