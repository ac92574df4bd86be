/** Runs before each page test: what the file before it stored is not found here. */
const deletion = indexedDB.deleteDatabase('zolvavj_store')
await new Promise((resolve, reject) => {
  deletion.onsuccess = resolve
  deletion.onerror = reject
})
localStorage.clear()

export {}
