// The list of all types of resources.
#pragma once

// Registers all types with the resource manager. Their order determines the type indexes. Later calls do
// nothing.
void RegisterResourceTypes();
