// The kinds of resource, in one place.
#pragma once

// Registers every kind with the resource manager, in the order of their type indexes; later calls do nothing.
void RegisterResourceTypes();
