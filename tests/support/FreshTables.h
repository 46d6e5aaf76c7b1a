#pragma once

// The tables in use as they were read first. Tests change rows; in one process the next test meets them.
void RenewTables();
